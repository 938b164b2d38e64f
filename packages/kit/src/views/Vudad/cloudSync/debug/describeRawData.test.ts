/*
 * Checks the lines for several known types and the fallback to JSON for a type without a
 * describer. In the MarketWatchList case two empty parts leave three separators in a row.
 */
import { expect, it } from 'vitest'
import { describeRawData } from './describeRawData'

it.each([
  ['BrowserBookmark', { url: 'https://site.example/a', sortIndex: 2 }, 'site.example>>2.00'],
  ['BrowserBookmark', { url: 'no address', sortIndex: '2' }, 'no address>>2'],
  ['CustomRpc', { rpc: 'https://node.example', enabled: false }, 'https://node.example>>false'],
  ['MarketWatchList', { chainId: 'evm--1', isNative: false, sortIndex: 0.5 }, 'evm--1>>>>>>0.50'],
  ['Lock', { message: 'lock' }, '{"dataType":"Lock","payload":{"message":"lock"}}'],
])('describes an item of type %s', (dataType, payload, line) => {
  expect(describeRawData({ dataType, payload })).toBe(line)
})
