import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { getOnChainHistoryTxStatus, takeMovedAmounts } from '@chains/display'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import type { HistoryDetailsParams } from '@shared/routes'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import type { OnChainHistoryTx, OnChainHistoryTxDetail } from '@shared/types/onChainHistory'

export type HistoryEntry = { historyTx: AccountHistoryTx; txDetails?: Partial<OnChainHistoryTx> }

const { serviceHistory, serviceJournal, serviceNetwork } = backgroundApiProxy
const { Dropped, Pending } = EDecodedTxStatus

/** A notification names no more than the transaction. */
async function findNotified(
  params: Extract<HistoryDetailsParams, { transactionHash: string }>,
): Promise<HistoryEntry | undefined> {
  const { transactionHash: txid, networkId, accountId = '', accountAddress, xpub } = params
  const account = { networkId, accountId, accountAddress, xpub }
  const details = await serviceHistory.fetchHistoryTxDetails({ ...account, txid, withBalanceChanges: true })
  const tx = details?.data
  if (!details || !tx || !isWhole(tx)) return undefined
  const { tokens = {}, nfts = {} } = details
  const historyTx = await serviceHistory.decodeOnChainHistoryTx({ ...account, tx, tokens, nfts })
  return historyTx && { historyTx, txDetails: tx }
}

const isWhole = (tx: OnChainHistoryTxDetail['data']): tx is OnChainHistoryTx =>
  tx.from !== undefined && tx.sends !== undefined && tx.receives !== undefined

/** The entry with what the chain tells of it now. Nothing when a notified transaction can't be read. */
export async function loadHistoryEntry({
  params,
  known,
  onFollowed,
}: {
  params: HistoryDetailsParams
  /** As it was shown last. */
  known?: HistoryEntry
  /** Hears at once of what was sent in its place: the chain may take long to answer. */
  onFollowed?: (entry: HistoryEntry) => void
}): Promise<HistoryEntry | undefined> {
  if ('transactionHash' in params) return findNotified(params)
  const { accountId, networkId } = params
  const account = { accountId, networkId }
  const shownTx = known?.historyTx ?? params.historyTx
  // Of what was sent from here, the block may be taken back, and a bridge pays out only later.
  const isOver = shownTx.decodedTx.status !== Pending && !shownTx.isLocalCreated
  const currentTx = isOver ? shownTx : await serviceJournal.findCurrentEntry({ entry: shownTx })
  if (currentTx && currentTx.id !== shownTx.id) onFollowed?.({ historyTx: currentTx })
  const historyTx = currentTx ?? shownTx
  const { decodedTx } = historyTx
  const { fixConfirmedTxEnabled: fixConfirmedTxStatus } = await serviceNetwork.getVaultSettings(account)
  const isWaiting = decodedTx.status === Pending
  const query = { ...account, txid: decodedTx.txid, fixConfirmedTxStatus, withBalanceChanges: !isWaiting }
  const details = await serviceHistory.fetchHistoryTxDetails(query)
  if (!details) return { historyTx, txDetails: known?.txDetails }
  const isForgotten = !currentTx && historyTx.isLocalCreated
  const onChainStatus = getOnChainHistoryTxStatus(details.data.status)
  // What was sent from here is forgotten only once it can't be carried out any more.
  const status = onChainStatus === Pending && isForgotten ? Dropped : onChainStatus
  // Some chains' first word on a payment isn't the last.
  const isOpen = fixConfirmedTxStatus || [Pending, Dropped].includes(decodedTx.status)
  const isNews = isOpen && status !== Pending
  // Home has the balance of before until the journal knows it, too.
  if (isWaiting && isNews && historyTx.isLocalCreated) {
    const { owner: accountAddress, xpub, txid: txId } = decodedTx
    void serviceJournal.getTxOutcome({ ...account, accountAddress, xpub, txId }).catch(() => undefined)
  }
  const settledTx = historyTx.isLocalCreated ? takeMovedAmounts({ decodedTx, details }) : decodedTx
  return {
    historyTx: { ...historyTx, decodedTx: isNews ? { ...settledTx, status } : settledTx },
    txDetails: details.data,
  }
}
