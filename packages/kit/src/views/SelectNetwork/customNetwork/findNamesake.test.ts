/*
 * Checks findNamesake against the preset networks, both with new names that resemble a known one
 * and with known networks under their own names.
 */
import { expect, it } from 'vitest'
import { getPresetNetworks, presetNetworksMap } from '@shared/networks/presetNetworks'
import { findNamesake } from './findNamesake'

const { eth, polygon } = presetNetworksMap

it.each([
  ['a known one', 'Ethereum', eth],
  ['letters that only look different', ' ｅthereum!', eth],
  ['letters of another alphabet', 'Еthеrеum\u3164', eth],
  ['what else a network is called', 'Ethereum Mainnet', eth],
  ['one of its own', 'Example', undefined],
  ['nothing yet', ' ', undefined],
])('knows whose name a new network bears: %s', (_, networkName, namesake) => {
  // 4660 isn't Ethereum's chain id, so the name alone makes the match. `toBe` asks for the very
  // object from the list, not for an equal one.
  expect(findNamesake({ chainId: '4660', networkName, known: getPresetNetworks() })).toBe(namesake)
})

it.each([polygon, eth])('lets $name have its own name', ({ chainId, name: networkName }) => {
  expect(findNamesake({ chainId, networkName, known: getPresetNetworks() })).toBeUndefined()
})
