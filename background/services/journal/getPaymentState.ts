import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import { getApiAccount } from '../account/queries/getApiAccount'
import { findEntry } from './findPayment'
import type { StepQuery } from './findPayment'

type PaymentState = 'waiting' | 'succeeded' | 'failed'

/** By what the chain says now. Nothing when this device has forgotten the payment, which proves no failure. */
export async function getPaymentState({
  backgroundApi,
  uuid,
  ...query
}: StepQuery): Promise<PaymentState | undefined> {
  const { serviceJournal, simpleDb } = backgroundApi
  const account = await getApiAccount({ ...query, backgroundApi })
  await serviceJournal.look({ accounts: [account], toldTxs: [] })
  const row = await simpleDb.localHistory.getAccount(account)
  const tx = findEntry({ row, uuid })
  if (tx) return tx.decodedTx.status === EDecodedTxStatus.Confirmed ? 'succeeded' : 'waiting'
  return Object.values(row.payments).some(({ signedTx }) => signedTx.uuid === uuid) ? 'failed' : undefined
}
