/*
 * Checks the fee calculations from raw fee info to totals, and the labels and comparison prices
 * beside them. Most cases go through calculateFeeForSend, so they cover the choice of the chain's
 * formula, the conversion to coins and the handling of the base fee together. Expected amounts are
 * exact strings, since rounding or an exponent would be an error too.
 */
import { describe, expect, it } from 'vitest'
import { EFeeType } from '@shared/enums/fee'
import type { FeeInfoUnit } from '@shared/types/feeInfoUnit'
import { calculateFeeForSend } from './calculateFeeForSend'
import { calculateSuiTotalFee } from './calculateSuiTotalFee'
import { calculateTotalFeeNative } from './calculateTotalFeeNative'
import type { FeeRangeParams } from './calculateTotalFeeRange'
import { getFeeLabel } from './getFeeLabel'
import { getFeePriceNumber } from './getFeePriceNumber'

/**
 * Fee units lie 9 places below coins here: 21000 Gwei are 0.000021 ETH.
 */
const gwei = { feeDecimals: 9, feeSymbol: 'Gwei', nativeDecimals: 18, nativeSymbol: 'ETH' }
/**
 * For chains whose fee unit is the coin itself: with equal decimals, the conversion to coins
 * shifts nothing.
 */
const createCoin = (nativeSymbol: string, decimals: number, baseFee?: string) => ({
  feeDecimals: decimals,
  feeSymbol: nativeSymbol,
  nativeDecimals: decimals,
  nativeSymbol,
  baseFee,
})

// The base fee is in fee units too, so 21000 and 1000 make 22000 Gwei. The row with 1e30 makes
// sure that large results are written out in full.
describe('a fee in coins', () => {
  it.each([
    ['21000', undefined, false, '0.000021'],
    ['21000', '1000', false, '0.000022'],
    ['21000', '1000', true, '0.000021'],
    ['0.000000001', undefined, false, '0.000000000000000001'],
    ['1e30', undefined, false, '1000000000000000000000'],
    ['0', undefined, false, '0'],
  ])('%s with base fee %s (left out: %s) is %s', (amount, baseFee, withoutBaseFee, expected) => {
    const feeInfo = { common: { ...gwei, baseFee } }
    expect(calculateTotalFeeNative({ amount, feeInfo, withoutBaseFee })).toBe(expected)
  })

  it('refuses what it cannot read, and a server that leaves out the decimals', () => {
    const calculate = (amount: string, feeInfo: FeeInfoUnit = { common: gwei }) =>
      calculateTotalFeeNative({ amount, feeInfo })
    // Each of these has to throw; read as 0, it would show a fee that nobody has worked out.
    for (const amount of ['', 'NaN', '1,5', '-1']) expect(() => calculate(amount)).toThrow('Not a fee')

    // Parsed from JSON because the type wouldn't let the decimals be left out.
    const incomplete: FeeInfoUnit = JSON.parse('{"common":{"feeDecimals":9}}')
    expect(() => calculate('1', incomplete)).toThrow('info.nativeDecimals missing')
  })
})

describe('the totals of a fee', () => {
  it('tells the highest from the expected, and what is signed for from what is shown', () => {
    // The highest price is 21, the expected one 10 + 1 = 11. With the limit of 30000 that makes
    // 630000 and 330000 Gwei; with the 20000 for display, 420000 and 220000.
    const gasEIP1559 = { baseFeePerGas: '10', maxPriorityFeePerGas: '1', maxFeePerGas: '21' }
    const totals = calculateFeeForSend({
      feeInfo: {
        common: gwei,
        gasEIP1559: { ...gasEIP1559, gasLimit: '30000', gasLimitForDisplay: '20000' },
      },
      nativeTokenPrice: 2000,
    })
    expect(totals).toMatchObject({
      total: '630000',
      totalMin: '330000',
      totalNative: '0.00063',
      totalNativeMin: '0.00033',
      totalNativeForDisplay: '0.00042',
      totalNativeMinForDisplay: '0.00022',
      totalFiat: '1.26',
      totalFiatMinForDisplay: '0.44',
    })
    // A gas fee has no original amount, so these must be missing, not 0.
    expect(totals.originalTotalNative).toBeUndefined()
    expect(totals.originalTotalFiat).toBeUndefined()
  })

  it('shows no fee of many coins as nothing, whatever limit the server has it shown with', () => {
    // The limit of 1 for display is raised to half the real one, 10500. At 1000000000 Gwei, or 1
    // ETH, per gas, that shows 10500 ETH.
    const gas = { gasPrice: '1000000000', gasLimit: '21000', gasLimitForDisplay: '1' }
    expect(calculateFeeForSend({ feeInfo: { common: gwei, gas }, nativeTokenPrice: 0 })).toMatchObject({
      totalNative: '21000',
      totalNativeForDisplay: '10500',
    })
  })

  // A price of 10000 for 200000 units, shifted by 6 places, is 2000. With the base fee of 5000
  // that makes 7000, or 0.000007 SOL; the common base fee isn't added again.
  const estimateFeeParams = {
    estimateFeeParamsSol: { baseFee: '5000', computeUnitPriceDecimals: 6, computeUnitLimit: '200000' },
  }
  // Gives 0.0158 coins. The budget case carries it as well, to prove that a budget goes before a
  // gas price.
  const gas = { gasPrice: '0.0000000001', gasLimit: '158000000' }
  // The gas price is 1000 in the smallest unit: 2 × 1000 + 1000 overhead + 500 storage = 3500,
  // times 1.1 = 3850.
  const feeBudget = { budget: '9', gasPrice: '0.000001', computationCostBase: '2', storageCost: '500' }
  const feeTron = { requiredBandwidth: 345, requiredEnergy: 65000 }
  // One case for each formula. Sizes round up to a whole smallest unit: 141 × 1.5 = 211.5 becomes
  // 212, and 500 × 1001 / 1000 = 500.5 becomes 501. The last case has no kind of fee at all, so
  // gas counts as 0 and the base fee remains.
  const cases: [string, FeeRangeParams, string][] = [
    ['gas', { feeInfo: { common: gwei, gas: { gasPrice: '5', gasLimit: '21000' } } }, '0.000105'],
    [
      'a tip',
      { feeInfo: { common: createCoin('DOT', 10, '0'), gas, feeDot: { extraTipInDot: '0.1' } } },
      '0.1158',
    ],
    [
      'size',
      { feeInfo: { common: createCoin('BTC', 8), feeUTXO: { feeRate: '1.5' } }, txSize: 141 },
      '0.00000212',
    ],
    [
      'size in coins',
      { feeInfo: { common: createCoin('NEXA', 2), feeUTXO: { feeRate: '0.03' } }, txSize: 219 },
      '6.57',
    ],
    [
      'size in thousands',
      { feeInfo: { common: createCoin('CKB', 8), feeCkb: { feeRate: '1001' } }, txSize: 500 },
      '0.00000501',
    ],
    [
      'Solana',
      {
        feeInfo: { common: createCoin('SOL', 9, '0.000005'), feeSol: { computeUnitPrice: '10000' } },
        estimateFeeParams,
      },
      '0.000007',
    ],
    [
      'Solana by itself',
      { feeInfo: { common: createCoin('SOL', 9, '0.000005'), feeSol: { computeUnitPrice: '1' } } },
      '0.000005',
    ],
    [
      'Algorand',
      { feeInfo: { common: createCoin('ALGO', 6, '0.001'), feeAlgo: { baseFee: '0.002' } } },
      '0.002',
    ],
    ['Tron', { feeInfo: { common: createCoin('TRX', 6, '6.845'), feeTron } }, '6.845'],
    ['a budget', { feeInfo: { common: createCoin('SUI', 9), gas, feeBudget } }, '0.00000385'],
    ['NEO', { feeInfo: { common: createCoin('GAS', 8), feeNeoN3: { systemFee: '100000000' } } }, '1'],
    ['the base fee alone', { feeInfo: { common: createCoin('XRP', 6, '0.00001') } }, '0.00001'],
  ]
  it.each(cases)('counts %s', (_, params, totalNative) => {
    expect(calculateFeeForSend({ ...params, nativeTokenPrice: 0 })).toMatchObject({
      totalNative,
      totalFiat: '0',
    })
  })

  it('never lets a storage rebate lower a budget', () => {
    // Computation with overhead is 2000 + 1000 = 3000. Storage less rebate would bring it to 2700,
    // so 3000 is kept, and times 1.1 it is 3300.
    const feeBudget = {
      budget: '',
      gasPrice: '1',
      computationCostBase: '2000',
      storageCost: '500',
      storageRebate: '800',
    }
    // With 0 decimals the gas price is in the smallest unit already.
    const common = createCoin('SUI', 0)
    expect(calculateSuiTotalFee({ feeInfo: { common, feeBudget } }).toFixed()).toBe('3300')
    expect(() => calculateSuiTotalFee({ feeInfo: { common } })).toThrow('gasPrice error')
  })
})

it('gives a price to compare fees by', () => {
  const gas = { gasPrice: '5', gasLimit: '1' }
  // The base and priority fees count, not the maximum of 9. Added as plain numbers, 0.1 and 0.2
  // wouldn't give exactly 0.3.
  const gasEIP1559 = { baseFeePerGas: '0.1', maxPriorityFeePerGas: '0.2', maxFeePerGas: '9', gasLimit: '1' }
  // With both kinds present, the EIP-1559 prices win over the gas price of 5.
  expect(getFeePriceNumber({ feeInfo: { common: gwei, gas, gasEIP1559 } })).toBe('0.3')
  expect(getFeePriceNumber({ feeInfo: { common: gwei, gas } })).toBe('5')
  const feeTron = { requiredBandwidth: 1, requiredEnergy: 1 }
  expect(getFeePriceNumber({ feeInfo: { common: gwei, feeTron } })).toBeUndefined()
})

// A single preset is called normal even at index 0, a missing index counts as 1, and an index
// without a label falls back to slow.
it.each([
  [
    { feeType: EFeeType.Custom, isSinglePreset: false, feeSource: 'dapp' },
    'network_fee_suggested_by_dapp_label',
  ],
  [{ feeType: EFeeType.Custom, isSinglePreset: true }, 'content__custom'],
  [{ feeType: EFeeType.Standard, isSinglePreset: true, presetIndex: 0 }, 'transaction_normal'],
  [{ feeType: EFeeType.Standard, isSinglePreset: false }, 'transaction_normal'],
  [{ feeType: EFeeType.Standard, isSinglePreset: false, presetIndex: 2 }, 'transaction_fast'],
  [{ feeType: EFeeType.Standard, isSinglePreset: false, presetIndex: 7 }, 'transaction_slow'],
])('labels %o as %s', (choice, label) => {
  expect(getFeeLabel(choice)).toBe(label)
})
