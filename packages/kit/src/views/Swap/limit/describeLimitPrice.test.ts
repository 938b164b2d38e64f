/*
 * Checks that describeLimitPrice gives back the typed text while it still fits the quote's
 * amounts, and a price worked out from the amounts once it doesn't.
 */
import { expect, it } from 'vitest'
import { createSwapToken } from '@background/testing/createSwapHistoryItem'
import { describeLimitPrice } from './describeLimitPrice'

const ether = createSwapToken({ symbol: 'WETH', decimals: 18 })
const dollar = createSwapToken({ symbol: 'USDC', decimals: 6 })
const info = { provider: 'one', providerName: 'One' }

// In the last case 2507.440191 times 0.0004 is about 1.003, too far from 1, so the rate becomes 1
// / 2507.440191.
it.each([
  ['typed', '3000.7512', false, ['0.333333333333333333', '1000.250401'], '3000.7512'],
  ['typed the other way round', '0.00033333', true, ['1', '3000.030001'], '0.00033333'],
  ['of a market that has moved on', '0.0004', true, ['1', '2507.440191'], '0.000398813'],
])('tells a limit price that is %s', (_name, text, isReversed, [fromAmount, toAmount], rate) => {
  const quote = { info, fromTokenInfo: ether, toTokenInfo: dollar, fromAmount, toAmount }
  const [fromToken, toToken] = isReversed ? [dollar, ether] : [ether, dollar]
  expect(describeLimitPrice({ quote, limitPrice: { text, isReversed } })).toEqual({
    rate,
    fromToken,
    toToken,
  })
})
