/*
 * Checks the plain functions behind the network lists without drawing anything: the search, the
 * grouping into sections and the split by what the opener offers. Preset networks serve as data,
 * with made-up names where the letters matter.
 */
import { expect, it } from 'vitest'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import { arrangeOfferedNetworks } from './arrangeOfferedNetworks'
import { buildNetworkSections } from './buildNetworkSections'
import { createNetworkSearch } from './createNetworkSearch'

const { eth, bsc, btc, tbtc, polygon, cosmoshub, arbitrum } = presetNetworksMap
/**
 * The id equals the name, so two calls with the same name count as one network when sections
 * compare ids.
 */
const named = (name: string): ServerNetwork => ({ ...bsc, id: name, name, symbol: 'x', shortname: 'x' })
const namesOf = (networks: ServerNetwork[]) => networks.map(({ name }) => name)

// Part of a name is enough, but a symbol or a family has to be typed whole: "btc" and "EVM" find
// something, "bt" and "ev" don't. The last query holds nothing but characters that the search
// strips, so it counts as empty.
it.each([
  { query: 'ARB', found: [arbitrum] },
  { query: 'chain', found: [{ ...bsc, name: 'BNB Smart Chain' }] },
  { query: 'smart chain', found: [{ ...bsc, name: 'BNB Smart Chain' }] },
  { query: 'btc', found: [btc] },
  { query: 'bt', found: [] },
  { query: 'EVM', found: [eth, bsc, polygon, arbitrum] },
  { query: 'ev', found: [] },
  { query: '" |', found: [] },
])('finds by "$query" what the user means', ({ query, found }) => {
  const search = createNetworkSearch([
    eth,
    { ...bsc, name: 'BNB Smart Chain' },
    btc,
    polygon,
    cosmoshub,
    arbitrum,
  ])
  // Both sides are sorted, because the order of the hits doesn't matter here.
  expect(
    search(query)
      .map(({ id }) => id)
      .toSorted(),
  ).toEqual(found.map(({ id }) => id).toSorted())
})

it('tells where the name was hit', () => {
  const [hit] = createNetworkSearch([arbitrum])('bit')
  // Both ends are inclusive: in "Arbitrum" the letters b, i and t stand at 2, 3 and 4.
  expect(hit.titleMatch?.indices).toEqual([[2, 4]])
})

it('lists each network once, the frequently used ones first', () => {
  const sections = buildNetworkSections({
    mainnets: ['Zeta', '1 Chain', 'Alpha', 'Beta', 'avalon'].map(named),
    testnets: [tbtc],
    frequentlyUsed: [named('Beta'), tbtc],
    unavailable: [btc],
    titles: { testnets: 'Tests', unavailable: 'Others' },
  })
  // Beta and the test network are frequently used, so their own sections end up empty and vanish.
  // Letters are compared in upper case, which puts avalon beside Alpha, and the digit sorts before
  // them.
  expect(sections.map(({ title, data }) => [title, namesOf(data)])).toEqual([
    [undefined, ['Beta', tbtc.name]],
    ['1', ['1 Chain']],
    ['A', ['Alpha', 'avalon']],
    ['Z', ['Zeta']],
    ['Others', [btc.name]],
  ])
})

it("keeps the opener's order, and offers nothing that it has disabled", () => {
  const all = [eth, bsc, btc]
  const arrange = (networkIds?: string[], disableNetworkIds?: string[]) => {
    const { networks, unavailable } = arrangeOfferedNetworks({ all, networkIds, disableNetworkIds })
    return [networks, unavailable]
  }
  expect(arrange()).toEqual([all, []])
  expect(arrange([])).toEqual([all, []])
  expect(arrange([btc.id, eth.id, 'unknown'])).toEqual([[btc, eth], []])
  // A network that is both asked for and disabled moves to the unavailable ones.
  expect(arrange([btc.id, bsc.id], [bsc.id])).toEqual([[btc], [bsc]])
  expect(arrange(undefined, [bsc.id])).toEqual([[eth, btc], [bsc]])
})
