/*
 * Prepares a payment without sending it, decodes it as the confirmation would, and asks the
 * journal for an earlier one like it.
 */
import type { TransferPayload } from '@shared/types/transferPayload'
import type { TestAccount } from './createWalletTestSet'
import { preparePayment } from './preparePayment'

/** The earlier payment that the confirmation asks about before it pays this one. */
export async function findSame(
  app: TestAccount,
  payment: { to: string; amount: string },
  transferPayload?: TransferPayload,
) {
  const { serviceJournal, serviceSend } = app.backgroundApi
  const { send } = await preparePayment({ ...app, ...payment })
  const [unsignedTx] = send.unsignedTxs
  // Just the first prepared transaction is decoded and compared, with the transferPayload if the
  // test gives one.
  const decodedTx = await serviceSend.buildDecodedTx({ ...app.account, unsignedTx, transferPayload })
  return serviceJournal.findSameTransfer({ ...app.account, decodedTxs: [decodedTx], uuids: [] })
}
