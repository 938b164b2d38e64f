/*
 * Runs a whole payment in the order its steps need: build the transaction, estimate its fee, write
 * the fee into it, then sign and send. The estimate needs the encoded transaction, so the fee
 * can't be known earlier.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'

/** A tiny payment from the account to itself, at the fee that the network asks. */
export async function demoSend({
  backgroundApi: { serviceAccount, serviceGas, serviceSend, serviceToken },
  ...account
}: {
  backgroundApi: BackgroundApi
  accountId: string
  networkId: string
}): Promise<string> {
  const { address } = await serviceAccount.getAccount(account)
  const tokenInfo = (await serviceToken.getNativeToken(account)) ?? undefined
  // The number is appended as text: 5 gives 0.000005, 15 gives 0.0000015. It starts at 1, so the
  // amount is never zero.
  const amount = `0.00000${1 + Math.floor(Math.random() * 20)}`
  const prepared = await serviceSend.prepareSendConfirmUnsignedTx({
    ...account,
    transfersInfo: [{ from: address, to: address, amount, tokenInfo }],
    isInternalTransfer: true,
    withUuid: true,
  })
  const request = await serviceGas.buildEstimateFeeParams({ ...account, encodedTx: prepared.encodedTx })
  const estimate = await serviceGas.estimateFee({ ...account, ...request, accountAddress: address })
  const { common, ...kinds } = estimate
  // Each kind of fee comes as a list of levels, of which the last is taken.
  const fastest = Object.entries(kinds).map(([kind, levels]) => [kind, levels?.at(-1)])
  const feeInfo = { common, ...Object.fromEntries(fastest) }
  const unsignedTx = await serviceSend.updateUnsignedTx({ ...account, unsignedTx: prepared, feeInfo })
  await serviceSend.signAndSendTransaction({ ...account, unsignedTx, signOnly: false })
  return 'hello world'
}
