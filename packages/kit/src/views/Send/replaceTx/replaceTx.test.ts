/*
 * Checks how the fee of a replacement is found: read from the pending transaction, raised, and
 * compared with the balance. Most cases call the pure functions directly; the last one runs
 * loadReplacement with the background's answers faked. Prices are in Gwei with 9 decimals, amounts
 * in ETH with 18.
 */
import { expect, it, onTestFinished, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { EReplaceTxType } from '@shared/enums/decodedTx'
import type { FeeInfoUnit } from '@shared/types/feeInfoUnit'
import { findShortfall } from './findShortfall'
import { loadReplacement } from './loadReplacement'
import { raiseFee } from './raiseFee'
import { readReplacedFee } from './readReplacedFee'

const common = { feeDecimals: 9, feeSymbol: 'Gwei', nativeDecimals: 18, nativeSymbol: 'ETH' }
/**
 * Writes Gwei as hex wei. Rounding comes first because BigInt throws on a fraction, which a
 * product of floats can leave.
 */
const gwei = (amount: number) => `0x${BigInt(Math.round(amount * 1e9)).toString(16)}`
/**
 * The base fee of 0 keeps it from deciding a raised price, so the other two prices do.
 */
const createFee = (maxFeePerGas: string, maxPriorityFeePerGas: string): FeeInfoUnit => ({
  common,
  gasEIP1559: { baseFeePerGas: '0', maxFeePerGas, maxPriorityFeePerGas, gasLimit: '21000' },
})
/**
 * Leaves a base fee of 30 - 2 = 28. The gas limit 0x5208 is 21000.
 */
const pending = { maxFeePerGas: gwei(30), maxPriorityFeePerGas: gwei(2), gasLimit: '0x5208' }

it('reads the fee of the pending transaction, and names it as its own page does', () => {
  const { gasEIP1559 } = createFee('30', '2')
  // The chosen fee has a base fee of 0, yet 28 is expected below: prices and limit come from the
  // transaction, and just the limit for display comes from the choice.
  const chosenFee = { common, gasEIP1559: gasEIP1559 && { ...gasEIP1559, gasLimitForDisplay: '17500' } }
  expect(readReplacedFee({ encodedTx: pending, common, chosenFee }).gasEIP1559).toMatchObject({
    baseFeePerGas: '28',
    maxFeePerGas: '30',
    maxPriorityFeePerGas: '2',
    gasLimit: '21000',
    gasLimitForDisplay: '17500',
  })
})

// A tenth more than 30 and 2 is 33 and 2.2, as on the quiet network. The busier one takes 40 and
// 3, which is more. In the last case the tip becomes 20 and the base fee 28 becomes 30.8, so the
// maximum has to reach 50.8 to cover both, although 33 would be enough by itself.
it.each([
  { case: 'a busier network', current: createFee('40', '3'), raised: ['40', '3'] },
  { case: 'a quiet network', current: createFee('10', '1'), raised: ['33', '2.2'] },
  { case: 'a network whose tip alone rose', current: createFee('33', '20'), raised: ['50.8', '20'] },
])('offers a tenth more, or what $case takes', ({ current, raised }) => {
  const { gasEIP1559 } = raiseFee({
    replacedFee: readReplacedFee({ encodedTx: pending, common }),
    currentFee: current,
  })
  expect([gasEIP1559?.maxFeePerGas, gasEIP1559?.maxPriorityFeePerGas]).toEqual(raised)
})

// With 9 decimals, 1 wei is 0.000000001 Gwei. A tenth more is 0.0000000011, rounded up to 2 wei;
// rounding to the nearest would offer the same price again. From 0, the smallest step is taken.
it.each([
  { gasPrice: '0x1', raised: '0.000000002' },
  { gasPrice: '0x0', raised: '0.000000001' },
])('never offers less than a tenth more, down to the last digit', ({ gasPrice, raised }) => {
  const replacedFee = readReplacedFee({ encodedTx: { gasPrice, gas: '0x5208' }, common })
  expect(raiseFee({ replacedFee }).gas?.gasPrice).toBe(raised)
})

// Sending 1 and a fee of 0.01 needs 1.01. With 1.001 there, 0.009 is missing; a balance that
// matches exactly is enough.
it('counts what a speed-up sends again', () => {
  const feeInfo = {
    feeInfo: createFee('33', '2.2'),
    total: '',
    totalMin: '',
    totalNative: '0.01',
    totalNativeMin: '',
    totalFiat: '',
    totalFiatMin: '',
  }
  const encodedTx = { value: `0x${(10n ** 18n).toString(16)}` }
  expect(findShortfall({ encodedTx, feeInfo, balance: '1.001' })).toBe('0.009')
  expect(findShortfall({ encodedTx, feeInfo, balance: '1.01' })).toBeUndefined()
})

// The pending swap has a limit of 0x222e0, which is 140000. A speed-up repeats the swap and keeps
// it, while a cancellation takes the estimated 21000. The raised price of 33 is the same for both.
it.each([
  [EReplaceTxType.Cancel, '21000'],
  [EReplaceTxType.SpeedUp, '140000'],
])(
  'in place of a swap, counts what the new transaction itself may use: %s',
  async (replaceType, gasLimit) => {
    // Registered before the spy is set, so the shared proxy is restored even when an expectation
    // fails.
    onTestFinished(() => void vi.restoreAllMocks())
    const { gasEIP1559 } = createFee('10', '1')
    // Keyed by the name that the proxy is called with. A call that isn't listed gets undefined.
    const answers: Record<string, unknown> = {
      'serviceGas.buildEstimateFeeParams': {},
      'serviceGas.estimateFee': { common, gasEIP1559: [gasEIP1559] },
      'serviceNetwork.getVaultSettings': {},
      'serviceJournal.fetchWaitingSpends': {},
      'serviceToken.fetchTokensDetails': [{ info: { isNative: true }, balanceParsed: '1' }],
    }
    vi.spyOn(backgroundApiProxy, 'callBackground').mockImplementation(async (name) => answers[name])
    const encodedTx = { ...pending, from: '0xme', to: '0xme', value: '0x0', data: '0x', gasLimit: '0x222e0' }
    const account = { accountId: 'me', networkId: 'evm--1' }
    const { startingFee } = await loadReplacement({ ...account, encodedTx, replaceType, replacedId: 'swap' })
    expect(startingFee.gasEIP1559).toMatchObject({ maxFeePerGas: '33', gasLimit })
  },
)
