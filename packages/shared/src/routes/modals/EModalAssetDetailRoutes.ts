import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import type { OnChainHistoryList } from '@shared/types/onChainHistory'
import type { AccountToken, AccountTokenValue } from '@shared/types/serverToken'
import type { MarketDetailParams } from '../tabs/ETabMarketRoutes'

/** Their texts keep them apart from the other pages of the main modal stack. */
export enum EModalAssetDetailRoutes {
  TokenDetails = 'AssetDetail_TokenDetails',
  NFTDetails = 'AssetDetail_NFTDetails',
  HistoryDetails = 'AssetDetail_HistoryDetails',
  UTXODetails = 'AssetDetail_UTXODetails',
  MarketDetail = 'AssetDetail_MarketDetail',
}

/** An entry of a list, or a transaction that a notification told of. */
export type HistoryDetailsParams = {
  networkId: string
  /** What the server knows of addresses. */
  addressMap?: OnChainHistoryList['addressMap']
} & (
  | { accountId: string; historyTx: AccountHistoryTx; isAllNetworks?: boolean }
  | { transactionHash: string; accountId?: string; accountAddress?: string; xpub?: string }
)

export type ModalAssetDetailParamList = {
  [EModalAssetDetailRoutes.TokenDetails]: {
    accountId: string
    networkId: string
    walletId: string
    indexedAccountId?: string
    accountAddress?: string
    isAllNetworks?: boolean
    tokenInfo: AccountToken
    /** Of an aggregate token: its known entries, network by network, and their values. */
    aggregateTokens?: AccountToken[]
    tokenMap?: Record<string, AccountTokenValue>
  }
  [EModalAssetDetailRoutes.NFTDetails]: {
    accountId: string
    networkId: string
    walletId: string
    collectionAddress: string
    itemId: string
  }
  [EModalAssetDetailRoutes.HistoryDetails]: HistoryDetailsParams
  [EModalAssetDetailRoutes.UTXODetails]: { accountId: string; networkId: string; txid: string }
  [EModalAssetDetailRoutes.MarketDetail]: MarketDetailParams
}
