import type { TokenRecord } from './serverToken'

export type FiatOrderType = 'buy' | 'sell'

/** What a provider sells for money, or buys. */
export type FiatToken = Pick<
  TokenRecord,
  'networkId' | 'address' | 'name' | 'symbol' | 'decimals' | 'logoURI' | 'isNative'
> & { canBuy: boolean; canSell: boolean }

export type FiatOffer = { provider: { name: string; logoURI: string }; tokens: FiatToken[] }

export type FiatOrderRequest = {
  type: FiatOrderType
  networkId: string
  tokenAddress: string
  /** Who gets what is bought, or sends what is sold. */
  accountAddress: string
  /** Of an order that was opened before: gives how it stands now. */
  orderId?: string
}

export type FiatOrder = {
  orderId: string
  /** The provider's page, where the user says how much and pays. Whoever knows it can go on with the order. */
  url: string
  /** Where to send what is sold, once the user has agreed to it there. */
  deposit?: {
    address: string
    amount: string
    /** Tells the provider whose payment it is, where many pay to one address. */
    memo?: string
  }
}
