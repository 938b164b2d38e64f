import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { LocalHistoryRow } from '@background/dbs/simple/entities/SimpleDbEntityLocalHistory'
import { EDecodedTxStatus, EReplaceTxType } from '@shared/enums/decodedTx'
import { KelvraError } from '@shared/errors'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import type { DecodedTx } from '@shared/types/decodedTx'
import type { SignedTx } from '@shared/types/signedTx'
import { getApiAccount } from '../account/queries/getApiAccount'
import { createFamilies } from './paymentFamily'
import { checkHasJustEnded } from './rowChanges'

const { Confirmed, Pending } = EDecodedTxStatus

/** The entry that pays for a step of a send: its own, or the one that was sent to speed it up. */
export function findEntry({
  row,
  uuid,
}: {
  row: LocalHistoryRow
  uuid: string
}): AccountHistoryTx | undefined {
  const { overtakenTxs, rootOf } = createFamilies(row)
  const entries = [...row.pendingTxs, ...row.confirmedTxs]
  const signedTxs = [...entries, ...overtakenTxs].filter(({ id }) => row.payments[id]?.signedTx.uuid === uuid)
  const roots = new Set(signedTxs.map(rootOf))
  return entries.find(
    (tx) =>
      [Pending, Confirmed].includes(tx.decodedTx.status) &&
      // A user who cancelled the payment and confirms it once more wants it anew.
      !(tx.replacedType === EReplaceTxType.Cancel && tx.decodedTx.status === Confirmed) &&
      roots.has(rootOf(tx)),
  )
}

/**
 * Whether a step seemed to have failed only a moment ago: the chain may still take back the block in which another one
 * took its place, and then both would pay.
 */
export const checkMayComeBack = ({
  row,
  uuid,
  now,
}: {
  row: LocalHistoryRow
  uuid: string
  now: number
}): boolean =>
  row.confirmedTxs.some(
    (tx) =>
      tx.replacedBy !== undefined &&
      row.payments[tx.id]?.signedTx.uuid === uuid &&
      checkHasJustEnded({ row, tx, now }),
  )

/** A step of a send, and whose it is. */
export type StepQuery = { backgroundApi: BackgroundApi; accountId: string; networkId: string; uuid: string }

/** One Confirm, one signature: asked for once more, a step is the one on its way, whatever fee was chosen now. */
export async function findPayment({
  backgroundApi,
  uuid,
  ...query
}: StepQuery): Promise<{ signedTx: SignedTx; decodedTx: DecodedTx } | undefined> {
  const account = await getApiAccount({ ...query, backgroundApi })
  const row = await backgroundApi.simpleDb.localHistory.getAccount(account)
  const tx = findEntry({ row, uuid })
  if (!tx && checkMayComeBack({ row, uuid, now: Date.now() })) {
    throw new KelvraError({
      autoToast: true,
      message: appLocale.intl.formatMessage({ id: ETranslations.send_replaced_just_now }),
    })
  }
  const payment = tx && row.payments[tx.id]
  return payment && { signedTx: payment.signedTx, decodedTx: tx.decodedTx }
}
