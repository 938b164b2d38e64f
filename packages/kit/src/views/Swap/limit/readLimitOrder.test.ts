/*
 * Feeds readLimitOrder variations of one sell order and checks the fields that each case lists;
 * toMatchObject ignores the others. Raw amounts go in as integers in the token's smallest unit,
 * and readable decimal strings come out.
 */
import { expect, it } from 'vitest'
import { ESwapLimitOrderStatus, ESwapQuoteKind } from '@shared/enums/swap'
import type { SwapLimitOrder } from '@shared/types/swapLimitOrder'
import { readLimitOrder } from './readLimitOrder'

const { SELL, BUY } = ESwapQuoteKind
/**
 * The decimals matter most here: they turn '2000000000000000000' into 2 WETH and '6000000000' into
 * 6,000 USDC.
 */
const token = (symbol: string, decimals: number) => ({
  networkId: 'evm--1',
  contractAddress: `0x${symbol}`,
  name: symbol,
  symbol,
  decimals,
  isNative: false,
  logoURI: '',
  networkLogoURI: '',
})

/** 2 WETH for 6,000 USDC. */
const order: SwapLimitOrder = {
  orderId: '0xab',
  status: ESwapLimitOrderStatus.OPEN,
  networkId: 'evm--1',
  provider: 'one',
  payAddress: '0xpayer',
  receiveAddress: '0xpayer',
  kind: SELL,
  fromTokenInfo: token('WETH', 18),
  toTokenInfo: token('USDC', 6),
  fromAmount: '2000000000000000000',
  toAmount: '6000000000',
  executedSellAmount: '0',
  executedBuyAmount: '0',
  partiallyFillable: true,
  createdAt: 1,
  expiredAt: 2,
  domain: { name: '', version: '', chainId: 1, verifyingContract: '0x' },
}

// Half sold: 1 WETH had to bring 3,000 USDC and brought 3,100, so 100 is surplus. Bought: 6,000
// USDC could cost 2 WETH and cost 1.9, so 0.1 is left. A fee in dollars raises the price to 6,060
// / 2 = 3030, while one in ether leaves 1.5 WETH to sell, hence 6,000 / 1.5 = 4000.
it.each([
  ['nothing sold', {}, { filled: '0.00', surplus: undefined, fillPrice: undefined, limitPrice: '3000' }],
  [
    'half sold, for more than it had to be',
    { executedSellAmount: '1000000000000000000', executedBuyAmount: '3100000000' },
    { filled: '50.00', surplus: { amount: '100', token: order.toTokenInfo } },
  ],
  [
    'bought for less than it could have cost',
    { kind: BUY, executedSellAmount: '1900000000000000000', executedBuyAmount: '6000000000' },
    { filled: '100.00', surplus: { amount: '0.1', token: order.fromTokenInfo } },
  ],
  [
    'a fee in dollars',
    { totalFee: { fullFeeAmount: '60' } },
    { fillPrice: { price: '3030', deviation: '1.00' } },
  ],
  [
    'a fee in ether',
    { kind: BUY, totalFee: { fullFeeAmount: '0.5' } },
    { fillPrice: { price: '4000', deviation: '33.33' } },
  ],
  [
    'a price with more decimals than the dollar has',
    { fromAmount: '1e27', toAmount: '7340000000', totalFee: { fullFeeAmount: '73.4' } },
    { limitPrice: '0.00000734', fillPrice: { price: '0.0000074134', deviation: '1.00' } },
  ],
  ['no amounts', { fromAmount: '', toAmount: '' }, { filled: '0.00', limitPrice: '0', surplus: undefined }],
])('reads an order: %s', (_name, fields, expected) => {
  expect(readLimitOrder({ ...order, ...fields })).toMatchObject(expected)
})
