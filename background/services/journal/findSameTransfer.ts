import type { BackgroundApi } from '@background/api/BackgroundApi'
import { checkIsInDoubt } from '@background/dbs/simple/entities/SimpleDbEntityLocalHistory'
import type { LocalHistoryRow } from '@background/dbs/simple/entities/SimpleDbEntityLocalHistory'
import { askInTime } from '@chains/base/nodes/askInTime'
import { isPendingTx } from '@chains/display/history/isPendingTx'
import { vaultFactory } from '@chains/vaultFactory'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import type { AskedPayment } from '@shared/types/askedPayment'
import type { DecodedTx } from '@shared/types/decodedTx'
import { getApiAccount } from '../account/queries/getApiAccount'
import { checkIsAlike } from './compareTransfers'
import { createNormalizer } from './createNormalizer'
import { checkIsInItsPlace, findHiddenTransfer } from './findHiddenTransfer'
import { omitReplacedTxs } from './paymentFamily'
import type { StartingSend } from './StartingSend'

type SameTransfer = Pick<AccountHistoryTx, 'id' | 'decodedTx'> & {
  /** Until its cancellation is in a block, either of the two may get there. */
  isBeingCancelled?: boolean
  /** The user was told that it had failed, perhaps long ago. */
  isLate?: boolean
}

const { Confirmed, Failed, Pending } = EDecodedTxStatus

/** A user who pays the same again within this time may not have noticed that it went through. */
export const recentMs = getTimeDurationMs({ minute: 10 })

/**
 * A payment of this device that starts, waits, or has only just gone in, and pays the same recipient the same. One that
 * was told as refused counts for longer: the user may not have read that it got in.
 */
export async function findSameTransfer({
  backgroundApi,
  decodedTxs: shownTxs,
  uuids,
  ...query
}: {
  backgroundApi: BackgroundApi
  accountId: string
  networkId: string
  decodedTxs: DecodedTx[]
  /** Of the steps that are about to be sent: what they sent already is no other payment. */
  uuids: string[]
}): Promise<SameTransfer | undefined> {
  // These are read before the history, into which they may move meanwhile.
  const startingSends = [...backgroundApi.serviceJournal.startingSends]
  const isOwn = ({ unsignedTx: { uuid = '' } }: StartingSend) => uuids.includes(uuid)
  // Of two that start together, the later one is asked about.
  const ownIndex = startingSends.findIndex(isOwn)
  const earlierSends = ownIndex === -1 ? startingSends : startingSends.slice(0, ownIndex)
  const account = await getApiAccount({ ...query, backgroundApi })
  const vault = await vaultFactory.getVault(query)
  const { normalizeTx, normalizeRow } = createNormalizer(vault)
  const decodedTxs = await Promise.all(shownTxs.map(normalizeTx))
  const readRow = async () => normalizeRow(await backgroundApi.simpleDb.localHistory.getAccount(account))
  const findRecent = ({ confirmedTxs, payments }: LocalHistoryRow) =>
    confirmedTxs.filter(({ id }) => Math.abs(Date.now() - (payments[id]?.settledAt ?? 0)) < recentMs)
  let row = await readRow()
  const isOther = ({ id }: AccountHistoryTx) => !uuids.includes(row.payments[id]?.signedTx.uuid ?? '')
  const isSame = (tx: AccountHistoryTx) =>
    isOther(tx) &&
    (isPendingTx(tx) || tx.isLocalCreated) &&
    decodedTxs.some((decodedTx) => checkIsAlike({ decodedTx }, tx))
  const findFailed = () => findRecent(row).find((tx) => tx.decodedTx.status === Failed && isSame(tx))
  if (row.pendingTxs.some(isSame) || findFailed() || Object.values(row.payments).some(checkIsInDoubt)) {
    // What waits may have gone through meanwhile. The newest blocks may be taken back, and what failed there have gone
    // well since. What a slow node tells after the question is held against the payment before it's signed
    // (`refuseUnaskedRepeat`).
    await askInTime(() =>
      backgroundApi.serviceJournal.look({ accounts: [account], toldTxs: [], isBeforePayment: true }),
    )
    row = await readRow()
  }
  const { pendingTxs, confirmedTxs, payments } = row
  const doneTxs = findRecent(row).filter(({ decodedTx: { status } }) => status === Confirmed)
  const sent = [...omitReplacedTxs(pendingTxs), ...doneTxs].find(isSame)
  if (sent) return sent
  // A user who was told that the balance doesn't cover a payment sends less.
  const late = [...omitReplacedTxs(pendingTxs), ...confirmedTxs].find(
    (tx) =>
      payments[tx.id]?.isLate &&
      [Pending, Confirmed].includes(tx.decodedTx.status) &&
      isOther(tx) &&
      decodedTxs.some((decodedTx) => checkIsInItsPlace({ row, tx, decodedTx })),
  )
  if (late) return { ...late, isLate: true }
  // What was sped up is the same as the one in its place.
  const cancelled = pendingTxs.find(isSame)
  if (cancelled) return { ...cancelled, isBeingCancelled: true }
  // The server says that it failed. If its node has another receipt, both would be paid.
  const failed = findFailed()
  if (failed && (await askInTime(() => vault.checkHasFailed(failed.decodedTx))) === false) {
    return { ...failed, decodedTx: { ...failed.decodedTx, status: Confirmed } }
  }
  const hidden = await findHiddenTransfer({ vault, row, decodedTxs })
  if (hidden) return hidden
  // Only the other wallet knows what became of these or, if the user cleared them, the network.
  const isTold = ({ signedTx: { txid } }: AskedPayment) =>
    confirmedTxs.some(({ decodedTx }) => decodedTx.txid === txid)
  const asked = (await backgroundApi.simpleDb.askedPayments.getOfAccount(query)).find(
    (payment) =>
      payment.networkId === query.networkId &&
      !uuids.includes(payment.uuid) &&
      !isTold(payment) &&
      decodedTxs.some((decodedTx) => checkIsAlike({ decodedTx }, payment)),
  )
  if (asked) return { id: asked.uuid, decodedTx: asked.decodedTx }
  for (const { unsignedTx, ...send } of earlierSends) {
    const { uuid: id = '' } = unsignedTx
    if (send.accountId !== query.accountId || send.networkId !== query.networkId) continue
    const starting = {
      id,
      decodedTx: await normalizeTx(await backgroundApi.serviceSend.buildDecodedTx({ ...send, unsignedTx })),
    }
    if (decodedTxs.some((decodedTx) => checkIsAlike({ decodedTx }, starting))) return starting
  }
  return undefined
}
