import { drawSign } from '../../../pictures'
import { places } from './places'

/** Who offers swaps, as the wallet shows it. */
export type Provider = { provider: string; providerName: string; providerLogo: string }

/** Two tokens that a contract has in store, each to be had for the other. */
export type Pool = {
  address: string
  tokens: readonly [string, string]
  /** Of each token, in whole ones, when the exchange is raised. */
  firstReserves: readonly [string, string]
}

/** A provider with pools of its own. */
export type Market = { info: Provider; router: string; pools: readonly Pool[] }

const { wrappedCoin, dollar, gold, euro, harbour, meadow } = places

/** Their reserves differ, and so do their offers: now one is better, now the other. The first has the most. */
export const markets: readonly [Market, ...Market[]] = [
  {
    info: {
      provider: 'Harbour',
      providerName: 'Harbour',
      providerLogo: drawSign({
        colour: '#1f5f8b',
        lines: 'M24 14v22M17 20h14M11 27c1 7 6 10 13 10s12-3 13-10M24 14a3 3 0 1 0 0-6 3 3 0 0 0 0 6',
      }),
    },
    router: harbour.router,
    pools: [
      { address: harbour.coinPool, tokens: [wrappedCoin, dollar], firstReserves: ['2000', '5000000'] },
      { address: harbour.goldPool, tokens: [gold, dollar], firstReserves: ['50000', '4000000'] },
      { address: harbour.euroPool, tokens: [euro, dollar], firstReserves: ['900000', '1000000'] },
    ],
  },
  {
    info: {
      provider: 'Meadow',
      providerName: 'Meadow',
      providerLogo: drawSign({
        colour: '#4c8a3a',
        lines: 'M10 38h28M24 38V20M24 28c-7 0-10-4-10-10 7 0 10 4 10 10M24 22c0-6 3-10 10-10 0 7-3 10-10 10',
      }),
    },
    router: meadow.router,
    pools: [
      { address: meadow.coinPool, tokens: [wrappedCoin, dollar], firstReserves: ['500', '1260000'] },
      { address: meadow.goldPool, tokens: [gold, dollar], firstReserves: ['10000', '795000'] },
    ],
  },
]

/** Takes signed orders, and fills them from the pools of the others. */
export const orderProvider: Provider = {
  provider: 'Lantern',
  providerName: 'Lantern',
  providerLogo: drawSign({
    colour: '#a8562a',
    lines: 'M18 14h12M20 14c0-6 8-6 8 0M16 20h16v14H16zM24 24v6M18 39h12',
  }),
}
