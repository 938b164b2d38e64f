import type { UnheldToken } from '@shared/types/aggregateToken'
import type { AccountToken, AccountTokenValue } from '@shared/types/serverToken'
import type { DeriveTypesAddressParams } from './EModalWalletAddressRoutes'

export enum EAssetSelectorRoutes {
  TokenSelector = 'TokenSelector',
  DeriveTypesAddressSelector = 'DeriveTypesAddressSelector',
  AggregateTokenSelector = 'AggregateTokenSelector',
}

export type TokenSelectorParams = {
  networkId: string
  accountId: string
  activeNetworkId?: string
  activeAccountId?: string
  /** What the opener has loaded already. */
  tokens?: { data: AccountToken[]; keys: string; map: Record<string, AccountTokenValue> }
  isAllNetworks?: boolean
  /** False: the opener closes the stack itself. */
  closeAfterSelect?: boolean
  onSelect: (token: AccountToken) => void | Promise<void>
  /** Offers an asset on networks, too, on which the account has none of it. */
  onSelectUnheld?: (token: UnheldToken) => void | Promise<void>
}

/** The same asset on several networks. */
export type AggregateTokenSelectorParams = {
  accountId: string
  aggregateToken: AccountToken
} & Pick<TokenSelectorParams, 'closeAfterSelect' | 'onSelect' | 'onSelectUnheld'>

export type AssetSelectorParamList = {
  [EAssetSelectorRoutes.TokenSelector]: TokenSelectorParams
  [EAssetSelectorRoutes.DeriveTypesAddressSelector]: DeriveTypesAddressParams
  [EAssetSelectorRoutes.AggregateTokenSelector]: AggregateTokenSelectorParams
}
