import type { OnChainHistoryNfts, OnChainHistoryTokens } from '@shared/types/onChainHistory'

/** The assets of one page of history, which its entries refer to. */
export type HistoryAssets = { tokens: OnChainHistoryTokens; nfts: OnChainHistoryNfts }
