import { expect, it } from 'vitest'
import { createSwapToken } from '@background/testing/createSwapHistoryItem'
import { checkValueLoss } from './warnings'

it.each([
  ['a fair offer', '995', '990', undefined],
  ['a bad price', '900', '895', 'You lose 10.00% of the value'],
  [
    'a slippage left over from another swap',
    '1000',
    '510',
    'You may get up to 49% less than the offer says.',
  ],
])('warns of what %s may cost', (_, toAmount, minToAmount, title) => {
  const token = createSwapToken({ networkId: 'evm--1', price: '1' })
  const info = { provider: 'one', providerName: 'One' }
  const quote = { info, fromTokenInfo: token, toTokenInfo: token, fromAmount: '1000', toAmount, minToAmount }
  expect(checkValueLoss(quote)?.title).toBe(title)
})
