import type { AddressBadges } from '@kit/states/jotai/contexts/historyList'
import type { DecodedTx } from '@shared/types/decodedTx'
import type { OnChainHistoryTx } from '@shared/types/onChainHistory'

/** What the rows that only one chain has are drawn from. */
export type HistoryBlockProps = {
  decodedTx: DecodedTx
  txDetails?: Partial<OnChainHistoryTx>
  addressMap?: AddressBadges
}
