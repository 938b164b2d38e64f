/*
 * Merges two sources into one record for display, field by field: a server detail wins, and the
 * stored entry fills the gap where it has one. Block height and confirmations come from the server
 * alone.
 */
import { formatDate } from '@shared/helpers/formatDate'
import { readPastTime } from '@shared/helpers/readPastTime'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import type { OnChainHistoryTx } from '@shared/types/onChainHistory'
import { readTxTime } from './readTxTime'

const dataPreviewLength = 500

export type HistoryTxDetailInfo = {
  date: string
  nonce?: number
  data?: string
  confirmations?: number
  blockHeight?: number
  gasFee?: string
  gasFeeFiatValue?: string
  /** That of the fee's value; the user's own when missing. */
  currency?: string
}

type Params = { historyTx: AccountHistoryTx; txDetails?: Partial<OnChainHistoryTx> }

/** What is known of an entry: the server's details first, then what the entry itself holds. */
export function getHistoryTxDetailInfo({ historyTx, txDetails }: Params): HistoryTxDetailInfo {
  const { decodedTx } = historyTx
  // The server counts in seconds, the entry in milliseconds. A missing timestamp becomes 0, which
  // is no time, so the entry's own is read.
  const time = readPastTime((txDetails?.timestamp ?? 0) * 1000) ?? readTxTime(decodedTx)
  // Only null and undefined fall through: a nonce of 0 or empty data from the server stands.
  return {
    date: time ? formatDate(time) : '-',
    nonce: txDetails?.nonce ?? decodedTx.nonce,
    data: txDetails?.slicedData ?? getDataPreview(decodedTx.encodedTx),
    confirmations: txDetails?.confirmations,
    blockHeight: txDetails?.block,
    gasFee: txDetails?.gasFee ?? decodedTx.totalFeeInNative,
    gasFeeFiatValue: txDetails?.gasFeeFiatValue ?? decodedTx.totalFeeFiatValue,
    currency: txDetails?.gasFeeFiatValue === undefined ? decodedTx.currency : undefined,
  }
}

/** Only some chains have call data. */
function getDataPreview(encodedTx: unknown): string | undefined {
  if (typeof encodedTx !== 'object' || !encodedTx || !('data' in encodedTx)) return undefined
  const { data } = encodedTx
  if (typeof data !== 'string') return undefined
  // 501 characters become 500 and three dots; 500 stay whole.
  return data.length > dataPreviewLength ? `${data.slice(0, dataPreviewLength)}...` : data
}
