/*
 * Checks findNamesakes, which looks up name and symbol separately, so one case can expect Ethereum
 * for the name and Bitcoin for the coin. Other cases let known networks keep what is theirs, and
 * show that a coin from another chain is accepted only together with the network's own nodes.
 */
import { expect, it } from 'vitest'
import { getPresetNetworks, presetNetworksMap } from '@shared/networks/presetNetworks'
import { findNamesakes } from './findNamesakes'

const { btc, eth, polygon } = presetNetworksMap

it.each([
  ['a known name and coin', { networkName: 'Ethereum', symbol: 'ETH' }, eth, eth],
  ['letters that only look different', { networkName: ' ｅthereum!', symbol: 'Btc' }, eth, btc],
  ['letters of another alphabet', { networkName: 'Еthеrеum\u3164', symbol: 'ВТС' }, eth, btc],
  ['what else a network is called', { networkName: 'Ethereum Mainnet', symbol: 'XMPL' }, eth, undefined],
  ['a coin of its own', { networkName: 'Example', symbol: 'XMPL' }, undefined, undefined],
  ['nothing yet', { networkName: ' ', symbol: '' }, undefined, undefined],
])('knows whose name a new network bears: %s', (_, { networkName, symbol }, byName, bySymbol) => {
  const known = getPresetNetworks()
  expect(findNamesakes({ chainId: '4660', networkName, symbol, rpcUrl: '', known })).toEqual({
    byName,
    bySymbol,
  })
})

it.each([polygon, eth])('lets $name have its own name and coin', ({ chainId, name: networkName, symbol }) => {
  // `toEqual` takes fields that are undefined as absent, so `{}` means that neither a name nor a
  // coin was found.
  expect(findNamesakes({ chainId, networkName, symbol, rpcUrl: '', known: getPresetNetworks() })).toEqual({})
})

it.each([
  ['its own nodes', 'https://rpc.linea.build', undefined],
  ['nodes of somebody else', 'https://linea.build.example', eth],
])('knows the coin of a usual network by %s', (_, rpcUrl, bySymbol) => {
  // 0xe708 is 59144, the key under which `bridgedCoins` has ETH and linea.build. A node at
  // rpc.linea.build belongs to that site, so the symbol isn't looked up. The host
  // linea.build.example only begins like it, so ETH leads to Ethereum.
  const linea = { chainId: '0xe708', networkName: 'Linea', symbol: 'ETH', rpcUrl }
  expect(findNamesakes({ ...linea, known: getPresetNetworks() })).toEqual({ byName: undefined, bySymbol })
})
