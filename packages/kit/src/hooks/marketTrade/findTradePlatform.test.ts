/*
 * Checks the order in which a platform is chosen and the network that is found without one.
 */
import { expect, it } from 'vitest'
import type { MarketDetailPlatform } from '@shared/types/marketCoin'
import { findTradeNetworkId, findTradePlatform } from './findTradePlatform'

const place = (kelvraNetworkId: string, tokenAddress: string): MarketDetailPlatform => ({
  kelvraNetworkId,
  coingeckoNetworkId: '',
  contract_address: tokenAddress,
  tokenAddress,
  isNative: tokenAddress === '',
})

it('trades a coin where it is at home, or where its main contract is', () => {
  const find = (places: MarketDetailPlatform[], ...contracts: string[]) =>
    findTradePlatform({
      detailPlatforms: Object.fromEntries(places.map((found) => [found.kelvraNetworkId, found])),
      platforms: Object.fromEntries(contracts.map((contract, at) => [at, contract])),
    })?.kelvraNetworkId
  const places = [place('x', '0x1'), place('y', '0x2')]
  // In the first case z wins as native although 0x1 matches x. In the second 0x2 is the first
  // contract, so y wins over x. In the third 0x3 matches nothing, and the first place, x, is left.
  expect([find([...places, place('z', '')], '0x1'), find(places, '0x2', '0x1'), find(places, '0x3')]).toEqual(
    ['z', 'y', 'x'],
  )
  expect([findTradeNetworkId(undefined, 'BTC'), findTradeNetworkId(undefined, 'eth')]).toEqual([
    'btc--0',
    undefined,
  ])
})
