/*
 * A table of transactions, each with the answer expected from takesUnordered. The rows run from
 * payments and token calls to a new key and an NFT.
 */
import { actionCreators } from '@near-js/transactions'
import type { Action } from '@near-js/transactions'
import { expect, it } from 'vitest'
import { readPublicKey } from '../core/publicKey'
import { takesUnordered } from './takesUnordered'

const { addKey, fullAccessKey, functionCall, transfer } = actionCreators
/**
 * A fixed key of 32 equal bytes, enough to build an addKey action.
 */
const key = readPublicKey('01'.repeat(32))
/**
 * The amount goes into the arguments as a string, as token contracts take it. Gas and deposit are
 * 1 each.
 */
const call = (name: string, amount = '1') => functionCall(name, { amount }, 1n, 1n)

// The first column only fills the test's title; the last is the expected result.
it.each<[what: string, sold: string | undefined, contract: string, actions: Action[], isTheft: boolean]>([
  ['coins, wrapped on the way', '', 'wrap.near', [call('near_deposit'), call('ft_transfer_call')], false],
  ['a token', 'usdt.near', 'usdt.near', [call('storage_deposit'), call('ft_transfer_call')], false],
  ['coins to a bridge', '', 'bridge.near', [transfer(1n)], false],
  ['shares of a stake', undefined, 'staked.near', [call('ft_transfer_call')], false],
  ['a new key', '', 'ann.near', [transfer(1n), addKey(key, fullAccessKey())], true],
  ['an NFT', '', 'art.near', [call('nft_transfer')], true],
  ['more than is sold', 'usdt.near', 'usdt.near', [call('ft_transfer_call', '9')], true],
  ['another token', '', 'usdt.near', [call('ft_transfer_call')], true],
])('knows what no order needs: %s', (_what, sold, receiverId, actions, isTheft) => {
  expect(takesUnordered({ transaction: { receiverId, actions }, order: { sold, units: 1n } })).toBe(isTheft)
})
