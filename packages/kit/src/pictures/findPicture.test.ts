/*
 * Checks the picture lookups against the real preset networks: first that only a known few lack a
 * picture, then that a token is matched by its network and address.
 */
import { expect, it } from 'vitest'
import { EthereumUSDC } from '@shared/constants/tokenAddresses'
import { getPresetNetworks } from '@shared/networks/presetNetworks'
import { findNetworkPicture, findTokenPicture } from './findPicture'

it('has pictures of the preset networks and their coins, but for a few that nobody drew', () => {
  const networks = getPresetNetworks().filter(({ isAllNetworks }) => !isAllNetworks)
  const unseen = networks.filter(
    ({ id }) => !findNetworkPicture(id) || !findTokenPicture({ networkId: id, address: '' }),
  )
  // The list is exact and in preset order, so a preset network added without both pictures fails
  // here, and so does one of these five once it has both.
  expect(unseen.map(({ shortcode }) => shortcode)).toEqual(['mc', 'dnx', 'scdo', 'bfc', 'nostr'])
})

it('goes by what a token is, not by its name', () => {
  const networkId = 'evm--1'
  expect(findTokenPicture({ networkId, address: EthereumUSDC, symbol: 'any' })).toContain('USDC')
  expect(findTokenPicture({ networkId, address: '0xother', symbol: 'USDC' })).toBeUndefined()
  const testCoin = { networkId: 'evm--31337', address: '', symbol: 'ETH' }
  // Both coins are called ETH, but the one of a test network takes its network's picture, so the
  // two must differ.
  expect(findTokenPicture(testCoin)).not.toBe(findTokenPicture({ networkId, address: '' }))
  expect(findTokenPicture({ ...testCoin, networkId: 'evm--999' })).toBeUndefined()
})
