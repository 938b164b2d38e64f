/*
 * Types the pages to buy and sell crypto, plus the choice among an account's address types. Buying
 * and selling take the same parameters, so an opener can switch between them by changing the
 * screen's name alone.
 */
import type { AccountToken, AccountTokenValue } from '@shared/types/serverToken'
import type { DeriveTypesAddressParams } from './EModalWalletAddressRoutes'

export enum EModalFiatCryptoRoutes {
  BuyModal = 'Buy',
  SellModal = 'Sell',
  DeriveTypesAddress = 'DeriveTypesAddress',
}

export type FiatCryptoParams = {
  networkId: string
  /** Missing for the account on the home page. */
  accountId?: string
  /** Nothing else is offered then. */
  tokens?: Pick<AccountToken, 'networkId' | 'address'>[]
  map?: Record<string, AccountTokenValue>
}

export type ModalFiatCryptoParamList = {
  [EModalFiatCryptoRoutes.BuyModal]: FiatCryptoParams
  [EModalFiatCryptoRoutes.SellModal]: FiatCryptoParams
  [EModalFiatCryptoRoutes.DeriveTypesAddress]: DeriveTypesAddressParams
}
