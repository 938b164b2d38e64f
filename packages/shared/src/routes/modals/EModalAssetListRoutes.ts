import type { TokenInfo } from '@shared/types/tokenInfo'

export enum EModalAssetListRoutes {
  TokenList = 'TokenList',
  TokenManagerModal = 'TokenManagerModal',
  AddCustomTokenModal = 'AddCustomTokenModal',
  RiskTokenManager = 'RiskTokenManager',
}

export type TokenManagerParams = {
  walletId: string
  /** An imported, watch-only or external wallet. */
  isOthersWallet?: boolean
  indexedAccountId?: string
  accountId: string
  networkId: string
  deriveType: string
}

export type ModalAssetListParamList = {
  [EModalAssetListRoutes.TokenList]: {
    /** Which part of the home list: what is worth little, or what may be a fraud. */
    list: 'smallBalance' | 'risk'
    walletId: string
    indexedAccountId?: string
    accountId: string
    networkId: string
    isAllNetworks?: boolean
  }
  [EModalAssetListRoutes.TokenManagerModal]: TokenManagerParams
  [EModalAssetListRoutes.AddCustomTokenModal]: TokenManagerParams & { token?: Partial<TokenInfo> }
  [EModalAssetListRoutes.RiskTokenManager]: TokenManagerParams
}
