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
import { findSignedForSite } from './findSignedForSite'
import { omitReplacedTxs } from './paymentFamily'
import type { StartingSend } from './StartingSend'

type SameTransfer = Pick<AccountHistoryTx, 'id' | 'decodedTx'> & {
  /** Until its cancellation is in a block, either of the two may get there. */
  isBeingCancelled?: boolean
  /** It was signed for a site, which may have sent it. */
  isOnlySigned?: boolean
  /** The user was told that it had failed, perhaps long ago. */
  isLate?: boolean
}

/** A user who pays the same again within this time may not have noticed that it went through. */
export const recentMs = getTimeDurationMs({ minute: 10 })

/** Payments and coins for a bridge: unlike a contract's work, such as a swap, that hardly ever fails in a block. */
const checkHardlyFails = ({ decodedTx: { networkId, actions } }: AccountHistoryTx): boolean =>
  actions.every(({ assetTransfer }) => {
    if (!assetTransfer || assetTransfer.isInternalStaking) return false
    const { isInternalSwap, swapReceivedNetworkId, sends } = assetTransfer
    // A bridge has its coins sent to an address.
    const isBridge = swapReceivedNetworkId !== networkId
    return !isInternalSwap || (isBridge && sends.every(({ isNative }) => isNative))
  })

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
  const hasFailed = findRecent(row).some(({ decodedTx: { status } }) => status === EDecodedTxStatus.Failed)
  if (hasFailed || Object.values(row.payments).some(checkIsInDoubt)) {
    // The newest blocks may be taken back, and what failed there have gone well since. What a slow node tells after the
    // question is held against the payment before it's signed (`refuseUnaskedRepeat`).
    await askInTime(() =>
      backgroundApi.serviceJournal.look({ accounts: [account], toldTxs: [], isBeforePayment: true }),
    )
    row = await readRow()
  }
  const { pendingTxs, confirmedTxs, payments } = row
  const recentTxs = findRecent(row)
  const isOther = ({ id }: AccountHistoryTx) => !uuids.includes(payments[id]?.signedTx.uuid ?? '')
  const isSame = (tx: AccountHistoryTx) =>
    isOther(tx) &&
    (isPendingTx(tx) || tx.isLocalCreated) &&
    decodedTxs.some((decodedTx) => checkIsAlike({ decodedTx }, tx))
  const doneTxs = recentTxs.filter(({ decodedTx: { status } }) => status === EDecodedTxStatus.Confirmed)
  const sent = [...omitReplacedTxs(pendingTxs), ...doneTxs].find(isSame)
  if (sent) return sent
  // A user who was told that the balance doesn't cover a payment sends less.
  const late = [...omitReplacedTxs(pendingTxs), ...confirmedTxs].find(
    (tx) =>
      payments[tx.id]?.isLate &&
      [EDecodedTxStatus.Pending, EDecodedTxStatus.Confirmed].includes(tx.decodedTx.status) &&
      isOther(tx) &&
      decodedTxs.some((decodedTx) => checkIsInItsPlace({ row, tx, decodedTx })),
  )
  if (late) return { ...late, isLate: true }
  // What was sped up is the same as the one in its place.
  const cancelled = pendingTxs.find(isSame)
  if (cancelled) return { ...cancelled, isBeingCancelled: true }
  // Only the server says that it failed. If that is wrong, both are paid.
  const failed = recentTxs.find(
    (tx) => tx.decodedTx.status === EDecodedTxStatus.Failed && checkHardlyFails(tx) && isSame(tx),
  )
  if (failed) return { ...failed, decodedTx: { ...failed.decodedTx, status: EDecodedTxStatus.Dropped } }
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
  const signed = backgroundApi.serviceJournal.signedForSites.filter(
    ({ accountId, networkId, uuid, signedAt }) =>
      accountId === query.accountId &&
      networkId === query.networkId &&
      !uuids.includes(uuid) &&
      Math.abs(Date.now() - signedAt) < recentMs,
  )
  const ofSite = await findSignedForSite({ backgroundApi, vault, signed, decodedTxs })
  return ofSite && { id: ofSite.uuid, decodedTx: ofSite.decodedTx, isOnlySigned: true }
}
