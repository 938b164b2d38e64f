/*
 * Checks in one call that listManagedTokens merges its sources without repeats, replaces an
 * aggregate token by its members and lets hiding win over listing.
 */
import { expect, it } from 'vitest'
import type { AccountToken } from '@shared/types/serverToken'
import { listManagedTokens } from './listManagedTokens'

const createToken = (address: string, fields: Partial<AccountToken> = {}): AccountToken => ({
  $key: address,
  address,
  networkId: 'evm--1',
  name: address,
  symbol: address,
  decimals: 18,
  logoURI: '',
  isNative: false,
  riskLevel: 0,
  ...fields,
})

it('lists each token once, and as the user last decided', () => {
  // Has the address of the first listed token but another network, so it must remain a row of its
  // own, while 0xAB on evm--1 must fold into 0xab.
  const onPolygon = createToken('0xab', { networkId: 'evm--137' })
  const tokens = listManagedTokens({
    listed: [createToken('0xab'), createToken('sum', { isAggregateToken: true }), createToken('0x1')],
    aggregateTokenListMap: { sum: { tokens: [onPolygon] } },
    added: [createToken('0xAB'), createToken('0x2')],
    // The home page hasn't heard of it yet.
    hidden: [createToken('0x1')],
    found: [createToken('0x2'), createToken('0x3')],
  })
  // The order is that of first appearance. 0x2 was both added and found and counts as listed; 0x3
  // was merely found and doesn't.
  expect(tokens.map(({ token, isListed }) => [token.networkId, token.address, isListed])).toEqual([
    ['evm--1', '0xab', true],
    ['evm--137', '0xab', true],
    ['evm--1', '0x1', false],
    ['evm--1', '0x2', true],
    ['evm--1', '0x3', false],
  ])
})
