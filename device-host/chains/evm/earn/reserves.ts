import { places } from '../exchange/places'
import { earnPlaces } from './earnPlaces'

/** A coin that is lent from the pool. */
export type Reserve = {
  /** What the pool takes. For the chain's coin, its wrapped token. */
  token: string
  name: string
  symbol: string
  decimals: number
  /** Stands for what is lent, and grows with it. */
  receipt: string
  rate: string
  /** What the host lends, in whole ones. It borrows half of it, and owes the interest. */
  lent: string
}

/** In this order they were begun, and so their receipts got their addresses. */
export const reserves: readonly Reserve[] = [
  {
    token: places.dollar,
    name: 'Test dollar',
    symbol: 'tUSD',
    decimals: 18,
    receipt: earnPlaces.receipts.dollar,
    rate: earnPlaces.rates.dollar,
    lent: '1000000',
  },
  {
    token: places.euro,
    name: 'Test euro',
    symbol: 'tEUR',
    decimals: 6,
    receipt: earnPlaces.receipts.euro,
    rate: earnPlaces.rates.euro,
    lent: '1000000',
  },
  {
    token: places.wrappedCoin,
    name: 'Ether',
    symbol: 'ETH',
    decimals: 18,
    receipt: earnPlaces.receipts.coin,
    rate: earnPlaces.rates.coin,
    lent: '1000',
  },
]

/** Nothing for what is no receipt. */
export const findLentToken = (contract: string): string | undefined =>
  reserves.find(({ receipt }) => receipt === contract)?.token
