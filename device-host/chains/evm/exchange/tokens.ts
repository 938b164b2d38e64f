import type { TokenRecord } from '@shared/types/serverToken'
import { drawCoin } from '../../../pictures'
import { places } from './places'

type ExchangeToken = Pick<TokenRecord, 'address' | 'name' | 'symbol' | 'decimals' | 'logoURI'> & {
  /** It refuses to change an approval that isn't used up. */
  needsReset?: boolean
}

/** What the exchange deals in, besides the chain's coin. */
export const exchangeTokens: readonly ExchangeToken[] = [
  {
    address: places.dollar,
    name: 'Test dollar',
    symbol: 'tUSD',
    decimals: 18,
    logoURI: drawCoin({
      colour: '#2f7d57',
      mark: 'M22 9h4v4c4 .5 6.5 3 6.5 6H28c0-1.5-1.5-2.5-4-2.5s-4 1-4 2.5c0 4.5 13 2 13 10 0 3.5-2.8 5.6-7 6v4h-4v-4c-4.5-.5-7-3-7-6.5h4.5c0 2 1.7 3 4.5 3s4.5-1 4.5-2.8C28.5 24.5 15.5 27 15.5 19c0-3.2 2.5-5.5 6.5-6z',
    }),
  },
  {
    address: places.gold,
    name: 'Test gold',
    symbol: 'tGOLD',
    decimals: 18,
    logoURI: drawCoin({ colour: '#b58a1b', mark: 'M18 15h12l7 18H11z' }),
    needsReset: true,
  },
  {
    address: places.euro,
    name: 'Test euro',
    symbol: 'tEUR',
    decimals: 6,
    logoURI: drawCoin({
      colour: '#2b5ea7',
      mark: 'M32 12.5l-1.8 4C23.5 13.5 18.8 16 17.6 21H28l-1.4 3.4H17.2v1.8h8.6l-1.4 3.4h-6.8c1.2 5 6 7 12.6 4.2l1.8 4C22 41.500 14.500 37.500 13 29.600h-3l1.400-3.400h1.300v-1.800H10L11.400 21H13c1.500-8 9-12.300 19-8.500z',
    }),
  },
  {
    address: places.wrappedCoin,
    name: 'Wrapped Ether',
    symbol: 'WETH',
    decimals: 18,
    logoURI: drawCoin({ colour: '#5b6b9a', mark: 'M24 9l9 15-9 5-9-5zM15 27l9 5 9-5-9 12z' }),
  },
]

/** Of a token that the exchange deals in. */
export const decimalsOf = (contract: string): number =>
  exchangeTokens.find(({ address }) => address === contract)?.decimals ?? 18

/** Empty for all others. Nobody can put another contract at such an address. */
export const findTokenPicture = (contract: string): string =>
  exchangeTokens.find(({ address }) => address === contract)?.logoURI ?? ''
