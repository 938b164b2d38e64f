/*
 * Types the pages of the receive stack, from choosing a token to showing an address or an invoice.
 * The token, aggregate token and address type choosers reuse the parameter types of the asset
 * selector, and buying and selling reuse those of the fiat stack, so a change to those shared
 * types reaches this stack as well.
 */
import type { AccountDeriveInfo } from '@shared/types/accountDeriveInfo'
import type { NetworkAccount } from '@shared/types/networkAccount'
import type { TokenInfo } from '@shared/types/tokenInfo'
import type { AggregateTokenSelectorParams, TokenSelectorParams } from './EAssetSelectorRoutes'
import type { FiatCryptoParams } from './EModalFiatCryptoRoutes'
import type { DeriveTypesAddressParams } from './EModalWalletAddressRoutes'

export enum EModalReceiveRoutes {
  ReceiveToken = 'ReceiveToken',
  ReceiveSelector = 'ReceiveSelector',
  CreateInvoice = 'CreateInvoice',
  ReceiveInvoice = 'ReceiveInvoice',
  ReceiveSelectToken = 'ReceiveSelectToken',
  ReceiveSelectAggregateToken = 'ReceiveSelectAggregateToken',
  ReceiveSelectDeriveAddress = 'ReceiveSelectDeriveAddress',
  BtcAddresses = 'BtcAddresses',
  /**
   * This text, 'Sell' and 'DeriveTypesAddress' are the same as in `EModalFiatCryptoRoutes`, with
   * the same parameter types. Change them in both enums together if code relies on the names being
   * equal.
   */
  BuyModal = 'Buy',
  SellModal = 'Sell',
  DeriveTypesAddress = 'DeriveTypesAddress',
}

export type ReceiveTokenParams = {
  walletId: string
  networkId: string
  account: NetworkAccount
  /**
   * Comes without `decimals`, so nothing on the page can scale an amount by this token.
   */
  token?: Omit<TokenInfo, 'decimals'>
  deriveType?: string
  deriveInfo?: AccountDeriveInfo
  /** Stands in for the account's own receive path. */
  customReceiveAddressPath?: string
  disableSelector?: boolean
  /**
   * A function can't be serialized, so it would be lost if the navigation state were saved and
   * restored.
   */
  onDeriveTypeChange?: (deriveType: string) => void
}

export type ModalReceiveParamList = {
  [EModalReceiveRoutes.ReceiveToken]: ReceiveTokenParams
  [EModalReceiveRoutes.ReceiveSelector]: undefined
  [EModalReceiveRoutes.CreateInvoice]: { networkId: string; accountId: string }
  [EModalReceiveRoutes.ReceiveInvoice]: {
    networkId: string
    accountId: string
    /**
     * Required together with the request's text, so the invoice has to exist before this page is
     * opened.
     */
    paymentHash: string
    paymentRequest: string
  }
  [EModalReceiveRoutes.ReceiveSelectToken]: TokenSelectorParams
  [EModalReceiveRoutes.ReceiveSelectAggregateToken]: AggregateTokenSelectorParams
  [EModalReceiveRoutes.ReceiveSelectDeriveAddress]: DeriveTypesAddressParams
  [EModalReceiveRoutes.BtcAddresses]: {
    walletId: string
    networkId: string
    accountId: string
    deriveInfo?: AccountDeriveInfo
  }
  [EModalReceiveRoutes.BuyModal]: FiatCryptoParams
  [EModalReceiveRoutes.SellModal]: FiatCryptoParams
  [EModalReceiveRoutes.DeriveTypesAddress]: DeriveTypesAddressParams
}
