import { expect, it } from 'vitest'
import { createSwapToken } from '@background/testing/createSwapHistoryItem'
import { listLosses } from './warnings'

it.each([
  ['a fair offer', '995', '990', []],
  ['a bad price', '900', '895', ['You lose 10.00% of the value']],
  ['a fee beside the amount', '995', '990', ['You lose 6.50% of the value'], '60'],
  [
    'a slippage left over from another swap',
    '1000',
    '510',
    ['You may get up to 49% less than the offer says.'],
  ],
  [
    'both at once',
    '940',
    '470',
    ['You lose 6.00% of the value', 'You may get up to 50% less than the offer says.'],
  ],
])('warns of what %s may cost', (_, toAmount, minToAmount, titles, amount = '0') => {
  const token = createSwapToken({ networkId: 'evm--1', price: '1' })
  const info = { provider: 'one', providerName: 'One' }
  const fee = { otherFeeInfos: [{ token, amount }] }
  const amounts = { fromAmount: '1000', toAmount, minToAmount, fee }
  const quote = { info, fromTokenInfo: token, toTokenInfo: token, ...amounts }
  expect(listLosses(quote).map(({ title }) => title)).toEqual(titles)
})
