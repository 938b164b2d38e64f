import { expect, it } from 'vitest'
import { ESwapQuoteKind } from '@shared/enums/swap'
import type { SwapQuoteResult } from '@shared/types/swapQuoteResult'
import { rankOffers } from './rankOffers'

const token = {
  networkId: 'evm--1',
  contractAddress: '',
  symbol: 'ETH',
  name: 'Ether',
  decimals: 18,
  logoURI: '',
  networkLogoURI: '',
  isNative: true,
}
const quote = (provider: string, fields: Partial<SwapQuoteResult>): SwapQuoteResult => ({
  info: { provider, providerName: provider },
  fromTokenInfo: token,
  toTokenInfo: token,
  ...fields,
})
const rank = (quotes: SwapQuoteResult[]) => rankOffers(quotes).map(({ info }) => info.provider)

it('puts who gives the most first, or who asks the least, and leaves out who can’t serve', () => {
  const sell = { kind: ESwapQuoteKind.SELL, fromAmount: '1' }
  expect(
    rank([
      quote('', { toAmount: '99999' }),
      quote('refuses', { errorMessage: 'Too small' }),
      quote('less', { ...sell, toAmount: '999.5' }),
      quote('most', { ...sell, toAmount: '10000000000000000000.1' }),
      quote('nearly', { ...sell, toAmount: '10000000000000000000.05' }),
    ]),
  ).toEqual(['most', 'nearly', 'less'])
  const gold = { ...token, price: '2' }
  const fee = { otherFeeInfos: [{ token: { ...token, price: '3000' }, amount: '0.1' }] }
  expect(
    rank([
      quote('costs 150 gold more', { ...sell, toTokenInfo: gold, toAmount: '1000', fee }),
      quote('costs no more', { ...sell, toTokenInfo: gold, toAmount: '900' }),
    ]),
  ).toEqual(['costs no more', 'costs 150 gold more'])
  const buy = { kind: ESwapQuoteKind.BUY, toAmount: '1' }
  expect(
    rank([quote('dear', { ...buy, fromAmount: '1000' }), quote('cheap', { ...buy, fromAmount: '999' })]),
  ).toEqual(['cheap', 'dear'])
})
