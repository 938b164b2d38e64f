import type { TestAccount } from './createWalletTestSet'
import { preparePayment } from './preparePayment'

/** The earlier payment that the confirmation asks about before it pays this one. */
export async function findSame(app: TestAccount, payment: { to: string; amount: string }) {
  const { serviceJournal, serviceSend } = app.backgroundApi
  const { send } = await preparePayment({ ...app, ...payment })
  const [unsignedTx] = send.unsignedTxs
  const decodedTx = await serviceSend.buildDecodedTx({ ...app.account, unsignedTx })
  return serviceJournal.findSameTransfer({ ...app.account, decodedTxs: [decodedTx], uuids: [] })
}
