import type { EAddressEncodings } from '@shared/enums/addressEncodings'
import type { EUniversalSearchType } from '@shared/enums/universalSearchType'
import type { DappItem } from './dappItem'
import type { DBIndexedAccount } from './dbIndexedAccount'
import type { DBWallet } from './dbWallet'
import type { MarketCoin } from './marketCoin'
import type { MarketTokenDetail } from './marketToken'
import type { NetworkAccount } from './networkAccount'
import type { ServerNetwork } from './serverNetwork'
import type { AccountToken, AccountTokenValue } from './serverToken'

/** An own account has `accountInfo`. */
export type FoundAddress = {
  /** Missing on an account that has no address on the network yet. */
  addressInfo?: {
    isValid: boolean
    displayAddress: string
    normalizedAddress: string
    encoding?: EAddressEncodings
  }
  /** Missing where the account was found by its name, and no network was asked for. */
  network?: ServerNetwork
  accountInfo?: {
    accountId: string
    /** With the wallet's name before it. */
    formattedName: string
    /** Only of an account that was found by it. */
    accountName?: string
  }
  isSearchedByAccountName?: boolean
  wallet?: DBWallet
  account?: NetworkAccount
  indexedAccount?: DBIndexedAccount
  /** What it was worth when it was seen last; by network for an indexed account. */
  accountsValue?: {
    accountId: string
    value: string | Record<string, string> | undefined
    currency: string
    /** There is more without a price: beside the value or, where it is by network, beside those of these keys. */
    isPart?: boolean
    partKeys?: string[]
  }
}

type Payloads = {
  [EUniversalSearchType.Address]: FoundAddress
  [EUniversalSearchType.V2MarketToken]: MarketTokenDetail
  [EUniversalSearchType.MarketToken]: MarketCoin
  [EUniversalSearchType.AccountAssets]: { token: AccountToken; tokenFiat?: AccountTokenValue }
  [EUniversalSearchType.Dapp]: DappItem
}

export type UniversalSearchItem<Type extends EUniversalSearchType = EUniversalSearchType> = {
  [Each in Type]: { type: Each; payload: Payloads[Each] }
}[Type]

/** Only what was found, in the order in which it is shown. */
export type UniversalSearchResult = {
  [Type in EUniversalSearchType]?: { items: UniversalSearchItem<Type>[] }
}

/** `unanswered` lists what the server said nothing about. Of addresses, the user's own are found all the same. */
export type UniversalSearchAnswer = { found: UniversalSearchResult; unanswered: EUniversalSearchType[] }

export type RecentSearchItem = {
  id: string
  /** What is shown, and what tells it from the others. */
  text: string
  type: EUniversalSearchType
  /** In milliseconds. */
  timestamp: number
  /** What leads back to the result. */
  extra: Record<string, unknown>
}

/** The newest first. */
export type RecentSearches = { recentSearch: RecentSearchItem[] }
