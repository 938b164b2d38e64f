import type { EDeriveAddressActionType, EWalletAddressActionType } from '@shared/enums/addressActions'
import type { DerivedAccount } from '@shared/types/derivedAccount'
import type { AccountToken, AccountTokenValue } from '@shared/types/serverToken'

export enum EModalWalletAddressRoutes {
  DeriveTypesAddress = 'DeriveTypesAddress',
  WalletAddress = 'WalletAddress',
}

/** The addresses of one account on one network, one for each derivation type. */
export type DeriveTypesAddressParams = {
  networkId: string
  indexedAccountId: string
  actionType?: EDeriveAddressActionType
  token?: AccountToken
  tokenMap?: Record<string, AccountTokenValue>
  onSelected?: (account: DerivedAccount) => void
  onUnmounted?: (outcome: { isAccountCreated: boolean }) => void
}

export type ModalWalletAddressParamList = {
  [EModalWalletAddressRoutes.DeriveTypesAddress]: DeriveTypesAddressParams
  /** The addresses of one account on all networks. */
  [EModalWalletAddressRoutes.WalletAddress]: {
    title?: string
    accountId?: string
    walletId: string
    indexedAccountId: string
    actionType?: EWalletAddressActionType
    excludeTestNetwork?: boolean
    /** Lists also accounts of other derivation types than the one in use on their network. */
    includingNotEqualGlobalDeriveTypeAccount?: boolean
    includingDeriveTypeMismatchInDefaultVisibleNetworks?: boolean
  }
}
