import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import type { DBAccount } from '@shared/types/dbAccount'
import type { DecodedTx } from '@shared/types/decodedTx'
import type {
  OnChainHistoryList,
  OnChainHistoryNfts,
  OnChainHistoryTokens,
  OnChainHistoryTx,
} from '@shared/types/onChainHistory'
import type { SignedTx } from '@shared/types/signedTx'

export type BuildHistoryTxParams = {
  decodedTx: DecodedTx
  signedTx?: SignedTx
  historyTxToMerge?: AccountHistoryTx
  isSigner?: boolean
  isLocalCreated?: boolean
  dbAccount?: DBAccount
  $key?: string
  accountAddress?: string
  xpub?: string
}

/** One of the accounts that an all-networks account stands for. */
export type AllNetworkHistoryExtraItem = {
  accountId: string
  networkId: string
  accountAddress: string
  accountXpub?: string
}

export type BuildOnChainHistoryTxParams = {
  accountId: string
  networkId: string
  accountAddress: string
  xpub?: string
  onChainHistoryTx: OnChainHistoryTx
  tokens: OnChainHistoryTokens
  nfts: OnChainHistoryNfts
  allNetworkHistoryExtraItems?: AllNetworkHistoryExtraItem[]
  /** Shared by all entries of one page. */
  dbAccountCache?: Record<string, DBAccount>
  index?: number
}

export type ExplorerHistory = OnChainHistoryList & {
  /** The explorer didn't tell all that it was asked. */
  isIncomplete?: boolean
}
