import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import type { OnChainHistoryList } from '@shared/types/onChainHistory'

export type HistoryPage = Pick<OnChainHistoryList, 'addressMap' | 'hasMore'> & {
  txs: AccountHistoryTx[]
  /** The block explorer told it, whose address the user may have typed: it is shown, and nothing follows from it. */
  isFromExplorer?: boolean
  /** Nobody could be asked: that there is nothing doesn't mean that nothing happened. */
  isUnanswered?: boolean
  /** Networks of which nobody tells all payments. */
  untoldNetworkIds?: string[]
}
