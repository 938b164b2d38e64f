import { expect, it } from 'vitest'
import { getLimitPair, readLimitPrice } from './readLimitPrice'
import { readMarketRate } from './readMarketRate'

const token = (contractAddress: string, decimals = 18) => ({
  networkId: 'evm--1',
  contractAddress,
  name: '',
  symbol: contractAddress,
  decimals,
  isNative: false,
  logoURI: '',
  networkLogoURI: '',
})
const [fromToken, toToken] = [token('0xether'), token('0xdollar', 6)]
const market = readMarketRate({
  fromToken,
  toToken,
  fromTokenPriceInfo: { price: '2500', tokenInfo: fromToken },
  toTokenPriceInfo: { price: '1', tokenInfo: toToken },
})
const pair = getLimitPair(fromToken, toToken)

it.each([
  ['the market’s', { isReversed: false }, { text: '2500', rate: '2500', isInput: false, gain: 0 }],
  ['the market’s, reversed', { isReversed: true }, { text: '0.0004', rate: '2500', gain: 0 }],
  ['typed', { isReversed: false, text: '2625', pair }, { rate: '2625', isInput: true, gain: 5 }],
  ['typed, reversed', { isReversed: true, text: '0.0005', pair }, { rate: '2000', gain: -20 }],
  // Amounts are counted with it, and come out even only if it is never above the typed price.
  ['endless, reversed', { isReversed: true, text: '1.5', pair }, { rate: `0.${'6'.repeat(60)}` }],
  ['of another pair', { isReversed: false, text: '7', pair: 'other' }, { rate: '2500', isInput: false }],
  // None of these may become an order at whatever price there is.
  ['cleared', { isReversed: false, text: '', pair }, { text: '', rate: undefined, isInput: true }],
  ['0', { isReversed: true, text: '0', pair }, { rate: undefined, gain: undefined }],
  ['that can mean two numbers', { isReversed: false, text: '2,625', pair }, { rate: undefined }],
])('takes a price: %s', (_name, input, expected) => {
  expect(readLimitPrice({ input, market, fromToken, toToken })).toMatchObject(expected)
})
