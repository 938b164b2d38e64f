import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { getOnChainHistoryTxStatus } from '@chains/display'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import type { HistoryDetailsParams } from '@shared/routes'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import type { OnChainHistoryTx, OnChainHistoryTxDetail } from '@shared/types/onChainHistory'
import { followEntry } from './followEntry'

export type HistoryEntry = { historyTx: AccountHistoryTx; txDetails?: Partial<OnChainHistoryTx> }

const { serviceHistory } = backgroundApiProxy

/** A notification names no more than the transaction. */
async function findNotified(
  params: Extract<HistoryDetailsParams, { transactionHash: string }>,
): Promise<HistoryEntry | undefined> {
  const { transactionHash: txid, accountId = '', ...account } = params
  const details = await serviceHistory.fetchHistoryTxDetails({ ...account, accountId, txid })
  const tx = details?.data
  if (!details || !tx || !isWhole(tx)) return undefined
  const { tokens = {}, nfts = {} } = details
  const historyTx = await serviceHistory.decodeOnChainHistoryTx({ ...account, accountId, tx, tokens, nfts })
  return historyTx && { historyTx, txDetails: tx }
}

const isWhole = (tx: OnChainHistoryTxDetail['data']): tx is OnChainHistoryTx =>
  tx.from !== undefined && tx.sends !== undefined && tx.receives !== undefined

/** The entry with what the chain tells of it now. Nothing when a notified transaction can't be read. */
export async function loadHistoryEntry({
  params,
  known,
}: {
  params: HistoryDetailsParams
  /** As it was shown last. */
  known?: HistoryEntry
}): Promise<HistoryEntry | undefined> {
  if ('transactionHash' in params) return findNotified(params)
  const { accountId, networkId } = params
  const account = { accountId, networkId }
  const historyTx = await followEntry({ ...account, entry: known?.historyTx ?? params.historyTx })
  const { decodedTx } = historyTx
  const details = await serviceHistory.fetchHistoryTxDetails({ ...account, txid: decodedTx.txid })
  if (!details) return { historyTx, txDetails: known?.txDetails }
  const status = getOnChainHistoryTxStatus(details.data.status)
  const isNews = decodedTx.status === EDecodedTxStatus.Pending && status !== EDecodedTxStatus.Pending
  return {
    historyTx: isNews ? { ...historyTx, decodedTx: { ...decodedTx, status } } : historyTx,
    txDetails: details.data,
  }
}
