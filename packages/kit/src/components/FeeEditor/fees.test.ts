/*
 * Tests how typed prices are judged, written into fees and read back, and how levels, details and
 * totals follow from them. The functions run for real on small made-up fees, most of them built by
 * level and legacy from one shared common. Expected totals are exact strings, so a change to the
 * shared numbers moves results in several tests.
 */
import { expect, it, onTestFinished } from 'vitest'
import { listFeeLevels } from '@chains/display'
import { EAddressEncodings } from '@shared/enums/addressEncodings'
import { EOutputsTypeForCoinSelect } from '@shared/enums/coinSelectOutputs'
import { EFeeType } from '@shared/enums/fee'
import { appLocale } from '@shared/locale/appLocale'
import { en } from '@shared/locale/en'
import type { BtcEncodedTx } from '@shared/types/btcEncodedTx'
import type { FeeInfoUnit } from '@shared/types/feeInfoUnit'
import { checkFeePrice } from './checkFeePrice'
import { readFeePrices, writeFeePrices, type FeePriceName } from './feePrices'
import { listFeeDetails } from './listFeeDetails'
import { selectFees } from './selectFees'

/**
 * The base fee of 0 matters: with it, common alone offers no level unless a free one is allowed.
 */
const common = {
  baseFee: '0',
  feeDecimals: 9,
  feeSymbol: 'Gwei',
  nativeDecimals: 18,
  nativeSymbol: 'ETH',
  nativeTokenPrice: 2000,
}
/**
 * The first argument is the whole maximum, tip included, so the base share is the difference:
 * level('22', '1') reads as 21 and 1.
 */
const level = (most: string, tip: string, gasLimit = '21000'): FeeInfoUnit => ({
  common,
  gasEIP1559: { baseFeePerGas: '20', maxFeePerGas: most, maxPriorityFeePerGas: tip, gasLimit },
})
const legacy = (gasPrice: string): FeeInfoUnit => ({ common, gas: { gasPrice, gasLimit: '21000' } })

const presets = [level('22', '1'), level('33', '2'), level('44', '3')]
/**
 * Its base share is 30 − 2 = 28, which makes 30.8 the least base fee and 2.2 the least tip of a
 * replacement.
 */
const replacedFee = level('30', '2')

// Each row has a title, the price's name, the typed text, what differs from the shared presets,
// and the expected message. An empty object at the end stands for no message.
it.each<[string, FeePriceName, string, { replacedFee?: FeeInfoUnit; presets?: FeeInfoUnit[] }, object]>([
  [
    'a replacement below a tenth more',
    'priorityFee',
    '2.19',
    { replacedFee },
    { error: /higher than 2\.2$/ },
  ],
  ['a replacement at a tenth more', 'priorityFee', '2.2', { replacedFee }, {}],
  ['a replacement far above all presets', 'maxBaseFee', '3000', { replacedFee }, {}],
  ['a replacement whose base fee is too low', 'maxBaseFee', '30.79', { replacedFee }, { error: /30\.8$/ }],
  ['a replacement without a number', 'maxBaseFee', 'a', { replacedFee }, { error: /Invalid/ }],
  ['a thousand or one and a bit', 'maxBaseFee', '1,000', {}, { error: /Which/ }],
  ['a replacement of a free one', 'gasPrice', '0', { replacedFee: legacy('0') }, { error: /higher than 0$/ }],
  ['nothing', 'priorityFee', '', {}, { error: /higher than 0$/ }],
  ['a base fee below that of the network', 'maxBaseFee', '19', {}, { warning: /below the current base fee/ }],
  ['a usual base fee', 'maxBaseFee', '40', {}, {}],
  ['a very high base fee', 'maxBaseFee', '45', {}, { warning: /very high/ }],
  ['a high tip', 'priorityFee', '4', {}, { warning: /higher than necessary/ }],
  ['a low tip', 'priorityFee', '0.5', {}, { warning: /low/ }],
  [
    'less than the smallest unit, which would be signed as 0',
    'priorityFee',
    '0.0000000001',
    {},
    { error: /small/ },
  ],
  ['presets without a price', 'gasPrice', '900', { presets: [legacy('0')] }, {}],
])('judges %s', (_case, name, text, more, expected) => {
  const verdict = checkFeePrice({ name, text, presets, ...more })
  // The kinds are compared first, because the loop below checks nothing for an empty expectation
  // and would let an unexpected message pass.
  expect(Object.keys(verdict)).toEqual(Object.keys(expected))
  for (const [kind, pattern] of Object.entries(expected)) {
    expect(verdict[kind === 'error' ? 'error' : 'warning']).toMatch(pattern)
  }
})

it('tells a German the least price as it can be typed', () => {
  // The messages stay English, so what the test sees of the German locale is the decimal comma.
  appLocale.setLocale('de', en)
  // Runs even when the expectation fails, so that the tests after it don't inherit the German
  // locale.
  onTestFinished(() => appLocale.setLocale('en', en))
  const { error } = checkFeePrice({ name: 'maxBaseFee', text: '1', presets, replacedFee })
  expect(error).toMatch(/ 30,8$/)
})

it('writes typed prices so that it reads the same again', () => {
  const prices = { maxBaseFee: '25.5', priorityFee: '1.5' }
  const fee = writeFeePrices({ fee: presets[0], prices })
  // 25.5 + 1.5 = 27 is stored as the maximum, and reading takes the tip off again. The gas limit
  // has to survive the change.
  expect(fee.gasEIP1559).toMatchObject({ maxFeePerGas: '27', maxPriorityFeePerGas: '1.5', gasLimit: '21000' })
  expect(readFeePrices(fee)).toEqual(prices)
})

it('takes a price on chains of each kind, and what goes along with it', () => {
  const fees: [FeeInfoUnit, string][] = [
    [{ common, feeCkb: { feeRate: '1000' } }, 'shannons/kB'],
    [{ common: { ...common, nativeSymbol: 'NEXA' }, feeUTXO: { feeRate: '0.03' } }, 'NEXA/B'],
    [{ common, feeUTXO: { feeRate: '2' } }, 'sat/vB'],
  ]
  for (const [fee, unit] of fees) {
    // The shared symbol is Gwei, so these units can only come from the fee rate's own getUnit.
    expect(listFeeDetails(fee)).toMatchObject([{ unit }])
    const changed = writeFeePrices({ fee, prices: { feeRate: '7' } })
    expect(readFeePrices(changed)).toEqual({ feeRate: '7' })
  }

  const algorand = (wholeFee: string) =>
    writeFeePrices({ fee: { common, feeAlgo: { baseFee: '0.002' } }, prices: { wholeFee } }).feeAlgo
  // 0.05 is kept, while 0.0001 is raised to the minimum of 0.001.
  expect([algorand('0.05'), algorand('0.0001')]).toEqual([{ baseFee: '0.05' }, { baseFee: '0.001' }])

  // The old budget of 2000 wouldn't even cover the computation at the new price, so a new price
  // has to bring a new budget.
  const feeBudget = { budget: '2000', gasPrice: '0.000001', computationCostBase: '100' }
  const urgent = writeFeePrices({ fee: { common, feeBudget }, prices: { gasPrice: '0.0001' } })
  // 100 units at 100,000 each, and something for what nobody foresees.
  expect(urgent.feeBudget).toMatchObject({ budget: '11001100', gasPrice: '0.0001' })
})

it('takes a tip where the rest is the network’s own price', () => {
  const gas = { gasPrice: '0.0000000001', gasLimit: '156000000' }
  const [fee, ...others] = listFeeLevels({ common, gas: [gas], feeDot: [{ extraTipInDot: '0' }] })
  // Gas and tip belong to one level, and just the tip can be typed: feePrices reads no gas price
  // where feeDot is present.
  expect([fee && readFeePrices(fee), others]).toEqual([{ tip: '0' }, []])
  // The gas has to stay as it was. No gas price is passed, and writing the default would set it to
  // 0.
  expect(fee && writeFeePrices({ fee, prices: { tip: '0.5' } })).toMatchObject({
    gas,
    feeDot: { extraTipInDot: '0.5' },
  })
  // A tip of 0 is valid, unlike a price of 0 of another kind.
  expect(checkFeePrice({ name: 'tip', text: '0', presets: [] })).toEqual({})
})

it('lists levels from slow to fast, also where the fastest comes first', () => {
  const feeUTXO = [{ feeRate: '30' }, { feeRate: '20' }, { feeRate: '10' }]
  expect(listFeeLevels({ common, feeUTXO }).map((fee) => fee.feeUTXO?.feeRate)).toEqual(['10', '20', '30'])
})

it('offers a base fee alone as the only level', () => {
  expect(listFeeLevels({ common: { ...common, baseFee: '0.005' } })).toHaveLength(1)
  expect(listFeeLevels({ common })).toEqual([])
  expect(listFeeLevels({ common }, { allowZeroFee: true })).toEqual([{ common }])
})

it('adds up the fees of all transactions, at a custom price with the limit of each', () => {
  const estimates = [{ levels: presets }, { levels: [level('22', '1', '100000')] }]
  const standard = selectFees({ estimates, choice: { feeType: EFeeType.Standard, presetIndex: 1 } })
  // The first pays 33 × 21,000 Gwei = 0.000693. The second has a single level, so index 1 falls
  // back to it: 22 × 100,000 Gwei = 0.0022. Together that is 0.002893, or 5.786 at 2000 each.
  expect(standard).toMatchObject({ totalNative: '0.002893', totalFiat: '5.786' })

  const choice = { feeType: EFeeType.Custom, presetIndex: 1 }
  // What it was typed for took more.
  const custom = selectFees({ estimates, choice, customFee: level('10', '1', '90000') })
  // At 10 Gwei, the limits of 21,000 and 100,000 count, not the 90,000 of the custom fee.
  expect(custom?.feeInfos.map((fee) => fee.totalNative)).toEqual(['0.00021', '0.001'])
  // One transaction without a level leaves the total unknown, rather than too low.
  expect(selectFees({ estimates: [...estimates, { levels: [] }], choice })).toBeUndefined()
})

it('shows what each fee rate makes of a payment with coins: another rate takes other ones', () => {
  // The coins share a transaction id, so vout is what tells them apart.
  const coin = { txId: 'a', address: '', path: '', encoding: EAddressEncodings.P2WPKH }
  const output = { address: '', scriptLength: 22, dustLimit: '294' }
  const coinTx: BtcEncodedTx = {
    inputs: [],
    outputs: [],
    fee: '141',
    inputsForCoinSelect: ['100000', '50500', '9000'].map((amount, vout) => ({ ...coin, vout, amount })),
    outputsForCoinSelect: [{ ...output, type: EOutputsTypeForCoinSelect.Payment, value: '150000' }],
    changeForCoinSelect: { ...output, path: '' },
  }
  // With 8 decimals, 500 of the smallest units are written as 0.000005.
  const utxoCommon = { ...common, feeDecimals: 8, nativeDecimals: 8, nativeSymbol: 'BTC' }
  const levels = ['1', '10'].map((feeRate) => ({ common: utxoCommon, feeUTXO: { feeRate } }))
  const select = (presetIndex: number) =>
    selectFees({ estimates: [{ levels, coinTx }], choice: { feeType: EFeeType.Standard, presetIndex } })
  // Two coins and no change, then a third one and some.
  expect(select(0)).toMatchObject({ totalNative: '0.000005', spendable: '0.001595' })
  // All three coins hold 159,500, which is what can be spent at either rate. At rate 1, the first
  // two exceed the payment by 500, and all of that becomes the fee. At rate 10 the fee is 2,770,
  // more than those 500, so the third coin is needed.
  expect(select(1)).toMatchObject({ totalNative: '0.0000277', spendable: '0.001595' })
})
