/*
 * Checks the search and the row keys of the token list without rendering it.
 */
import { expect, it } from 'vitest'
import { keyOf, searchTokens } from './TokenList'

it('finds tokens by name or symbol, and tells a coin from the tokens of its network', () => {
  const items = [
    { name: 'Ether', symbol: 'XYZ' },
    { name: 'Other', symbol: 'stETH' },
    { name: 'Coin', symbol: 'COIN' },
  ]
  // Trimmed, ' eth' matches Ether by its name and stETH by its symbol.
  expect([' eth', 'ETH', '  ', 'none'].map((text) => searchTokens(items, text).length)).toEqual([2, 2, 3, 0])
  expect(['', '0xa'].map((address) => keyOf({ networkId: 'evm--1', address }))).toEqual([
    'evm--1--main',
    'evm--1--0xa',
  ])
})
