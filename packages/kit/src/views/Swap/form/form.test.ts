/*
 * Pins down the plain functions behind the swap form by calling them directly, with no rendering
 * and no store. Offers come from one small builder that lays a case's fields over a minimal quote,
 * so each case names only what makes it differ. The cases cover the steps of an order, the
 * question about network cost, the choice of a fee rate, the sum of fees and the merging of
 * networks.
 */
import { expect, it } from 'vitest'
import { EProtocolOfExchange, ESwapBatchTransferType, ESwapNetworkFeeLevel } from '@shared/enums/swap'
import type { SwapNetwork } from '@shared/types/swapNetwork'
import type { SwapQuoteResult } from '@shared/types/swapQuoteResult'
import type { SwapToken } from '@shared/types/swapToken'
import { pickGasInfoByNetworkFeeLevel } from '@kit/hooks/swap/build/pickGasInfoByNetworkFeeLevel'
import { sumFees } from '@kit/hooks/swap/build/sumFees'
import { mergeNetworks } from '../hooks/mergeNetworks'
import { buildPreSwapSteps } from './buildPreSwapSteps'
import { checkNetworkCost } from './checkNetworkCost'

const token = { networkId: 'evm--1', symbol: 'USD', decimals: 6 } as SwapToken
const quote = (more: Partial<SwapQuoteResult>): SwapQuoteResult => ({
  info: { provider: 'p', providerName: 'Provider' },
  fromTokenInfo: token,
  toTokenInfo: token,
  ...more,
})
const { NORMAL, BATCH_APPROVE_AND_SWAP } = ESwapBatchTransferType
const allowance = { allowanceTarget: '0x1', amount: '5' }
/**
 * Empty on purpose: its mere presence is enough to turn the last step into SIGN_MESSAGE.
 */
const message = {} as SwapQuoteResult['swapShouldSignedData']

// Each row holds a name, the fields laid over the quote, the batch type and the expected steps in
// order. The order matters, as a reset has to precede the new approval, and both precede the swap.
it.each([
  ['a swap', {}, NORMAL, ['SEND_TX']],
  ['with an approval', { allowanceResult: allowance }, NORMAL, ['APPROVE_TX', 'SEND_TX']],
  [
    'with an old approval in the way',
    { allowanceResult: { ...allowance, shouldResetApprove: true } },
    NORMAL,
    ['reset', 'APPROVE_TX', 'SEND_TX'],
  ],
  ['in one go', { allowanceResult: allowance }, BATCH_APPROVE_AND_SWAP, ['BATCH_APPROVE_SWAP']],
  [
    'a signed order, never in one go',
    { allowanceResult: allowance, swapShouldSignedData: message },
    BATCH_APPROVE_AND_SWAP,
    ['APPROVE_TX', 'SIGN_MESSAGE'],
  ],
  ['a coin into its token', { isWrapped: true }, NORMAL, ['WRAP_TX']],
])('%s takes its steps', (_name, more, batchType, expected) => {
  const steps = buildPreSwapSteps(quote(more), batchType)
  // A reset gets a name of its own here, so that a row can tell it from the approval that follows.
  expect(steps.map(({ type, isResetApprove }) => (isResetApprove ? 'reset' : type))).toEqual(expected)
})

it('asks about a network cost that takes more than a tenth of a limit order', () => {
  const { LIMIT, SWAP } = EProtocolOfExchange
  const check = (cost: string, more: Partial<SwapQuoteResult> = {}, toAmount = '100') =>
    checkNetworkCost({
      quote: quote({ protocol: LIMIT, networkCostExceedInfo: { cost, exceedPercent: '50' }, ...more }),
      fromAmount: '10',
      toAmount,
      rate: '5',
    })
  // 10 of 100 is exactly a tenth and still passes; 10.01 of 100 is asked about. With no amount
  // typed, 10 × 5 = 50 is received, and 10 of that makes 20.00 percent.
  expect([check('10'), check('10.01'), check('10', {}, '')]).toEqual([undefined, '10.01', '20.00'])
  // The figure of a swap is the server's, and comes after the approval.
  expect([check('1', { protocol: SWAP }), check('99', { allowanceResult: allowance })]).toEqual([
    '50',
    undefined,
  ])
})

it('takes the highest fee on every chain when it should be fast', () => {
  const common = { feeDecimals: 0, feeSymbol: '', nativeDecimals: 0, nativeSymbol: '' }
  const rates = (...levels: string[]) => levels.map((feeRate) => ({ feeRate }))
  const pick = (level?: ESwapNetworkFeeLevel, ...levels: string[]) =>
    pickGasInfoByNetworkFeeLevel({ common, feeUTXO: rates(...levels) }, common, level).feeUTXO?.feeRate
  // With three rates, LOW takes the last, no level the middle one and HIGH the first.
  const { LOW, HIGH } = ESwapNetworkFeeLevel
  // The server tells the fastest first.
  expect([LOW, undefined, HIGH].map((level) => pick(level, '3', '2', '1'))).toEqual(['1', '2', '3'])
  // A single rate has to serve for every level.
  expect([LOW, undefined, HIGH].map((level) => pick(level, '1'))).toEqual(['1', '1', '1'])
})

it('shows the very fee that is paid, whatever else a server tells beside it', () => {
  const common = { feeDecimals: 9, feeSymbol: 'Gwei', nativeDecimals: 18, nativeSymbol: 'ETH' }
  const most = { baseFeePerGas: '1000000', maxFeePerGas: '1000000', maxPriorityFeePerGas: '1' }
  const gasEIP1559 = [{ ...most, gasLimit: '100000' }]
  const feeBudget = [{ budget: '1', gasPrice: '0.000000001' }]
  // 1,000,000 Gwei × 100,000 gas is 10^11 Gwei, or 100 ETH. The budget of 1 must not show up in
  // the sum.
  expect(sumFees([{ estimate: { common, gasEIP1559, feeBudget } }]).toFixed()).toBe('100')
})

it('keeps the user’s order of networks, and only those that are still there', () => {
  const network = (networkId: string, name = '') => ({ networkId, name }) as SwapNetwork
  const merged = mergeNetworks(
    [network('b'), network('gone'), network('a')],
    [network('a', 'new'), network('c'), network('b')],
  )
  // The saved order puts b before a, the fresh list supplies the name "new", and c, which wasn't
  // saved, goes last.
  expect(merged.map(({ networkId, name }) => networkId + name)).toEqual(['b', 'anew', 'c'])
})
