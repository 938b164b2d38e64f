import type { TestAccount } from './createWalletTestSet'
import { preparePayment } from './preparePayment'

/** As the user does it. Gives what was shown and sent; `amounts` are texts such as "1.5 ETH". */
export async function pay(
  app: TestAccount,
  params: Omit<Parameters<typeof preparePayment>[0], keyof TestAccount>,
) {
  const payment = await preparePayment({ ...app, ...params })
  await payment.check()
  const { serviceSend } = app.backgroundApi
  const [unsignedTx] = payment.send.unsignedTxs
  const decodedTx = await serviceSend.buildDecodedTx({ ...app.account, unsignedTx })
  const result = await serviceSend.batchSignAndSendTransaction(payment.send)
  const sends = decodedTx.actions.flatMap(({ assetTransfer }) => assetTransfer?.sends ?? [])
  const amounts = sends.map(({ amount, symbol }) => `${amount} ${symbol}`)
  return { ...payment, decodedTx, sends, amounts, result }
}

/** Opens the history, where the wallet asks what became of the payments. */
export const look = ({ backgroundApi, account }: TestAccount) =>
  backgroundApi.serviceHistory.fetchAccountHistory(account)

/** Of the account's payments, the newest first. */
export const readStates = async ({ backgroundApi, account }: TestAccount) => {
  const txs = await backgroundApi.serviceHistory.getAccountsLocalHistoryTxs(account)
  return txs.map(({ decodedTx }) => decodedTx.status)
}
