import type { FiatOffer, FiatOrder, FiatOrderRequest } from '@shared/types/fiatCrypto'
import { get, post } from './defineCall'

/** Coins for money, and the other way round. */
export const fiatCalls = {
  /** Without a network: on all of them. */
  fetchFiatOffer: get<{ networkId?: string }, FiatOffer>('/wallet/v1/fiat/offer'),
  openFiatOrder: post<FiatOrderRequest, FiatOrder>('/wallet/v1/fiat/order'),
}
