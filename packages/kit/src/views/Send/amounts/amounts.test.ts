/*
 * Checks the amount helpers of the send form against made-up token details: what is sent for a
 * typed amount or value, what the linked side shows, which amounts are refused and how numbers are
 * written. Many cases sit where rounding, balance and minimum meet, so a changed rounding mode or
 * comparison shows up as a different string or problem. One test takes its limits from the
 * registered chains instead.
 */
import { describe, expect, it } from 'vitest'
import { vaultSettingsByImpl } from '@chains/registry'
import { ELightningUnit } from '@shared/enums/lightningUnit'
import { ETranslations } from '@shared/locale/ETranslations'
import type { TokenDetail } from '@shared/types/serverToken'
import { checkAmount } from './checkAmount'
import { getFormattedNumber } from './getFormattedNumber'
import { getLinkedAmount } from './getLinkedAmount'
import { toTokenAmount } from './toTokenAmount'

/**
 * fiatValue follows from balance and price, so the defaults are worth 300. toTokenAmount compares
 * typed values with this worth, and a fixed number here would break the cases that change the
 * price or balance.
 */
const createDetails = ({
  price = '3',
  balance = '100',
  decimals = 6,
  isNative = true,
}: { price?: string; balance?: string; decimals?: number; isNative?: boolean } = {}): TokenDetail => ({
  info: {
    address: '',
    networkId: 'evm--1',
    name: 'Coin',
    symbol: 'COIN',
    decimals,
    logoURI: '',
    isNative,
    riskLevel: 0,
  },
  price,
  price24h: 0,
  balanceParsed: balance,
  fiatValue: String(Number(balance) * Number(price)),
})

// 10 at 3 is 3.33…, rounded up to 3.333334. A balance of 3.333333 caps it, because its worth of
// 9.999999 rounds to 10.00, while a balance of 0 leaves 3.333334 standing, to be refused later.
// 513.20 at 72.0436 is capped as well: 7.123456 is worth about 513.1994, which rounds to what was
// typed.
describe('an amount typed as its value', () => {
  it.each([
    { typed: '10', price: '3', balance: '100', sent: '3.333334', shown: '3.3333' },
    { typed: '10', price: '3', balance: '3.333333', sent: '3.333333', shown: '3.3333' },
    { typed: '10', price: '3', balance: '3.333339', sent: '3.333334', shown: '3.3333' },
    { typed: '10', price: '3', balance: '0', sent: '3.333334', shown: '3.3333' },
    { typed: '513.20', price: '72.0436', balance: '7.123456', sent: '7.123456', shown: '7.1234' },
    { typed: '10', price: '0', balance: '100', sent: '0', shown: '0' },
    { typed: '', price: '3', balance: '100', sent: '0', shown: '0' },
  ])('$typed at $price sends $sent of $balance', ({ typed: amount, price, balance, sent, shown }) => {
    const typed = { amount, isFiat: true, tokenDetails: createDetails({ price, balance }) }
    expect(toTokenAmount(typed)).toBe(sent)
    expect(getLinkedAmount(typed)).toEqual({ amount: shown, originalAmount: sent })
  })
})

it('sends satoshis, whichever unit is typed', () => {
  const tokenDetails = createDetails({ price: '0.0005', decimals: 0 })
  const typed = { amount: '0.00000001', isFiat: false, lightningUnit: ELightningUnit.BTC, tokenDetails }
  expect(toTokenAmount(typed)).toBe('1')
  expect(toTokenAmount({ ...typed, amount: '21', lightningUnit: ELightningUnit.SATS })).toBe('21')
  // 0.01 at 0.0005 per satoshi makes 20 satoshis. The linked amount is in the chosen unit, so the
  // same 20 moves eight places to 0.0000002.
  const value = { ...typed, amount: '0.01', isFiat: true }
  expect([toTokenAmount(value), getLinkedAmount(value).originalAmount]).toEqual(['20', '0.0000002'])
})

describe('checkAmount', () => {
  const limits = { nativeMinTransferAmount: '61', minTransferAmount: '2' }
  const check = (
    amount: string,
    { isFiat = false, ...details }: Parameters<typeof createDetails>[0] & { isFiat?: boolean },
  ) => checkAmount({ amount, isFiat, limits, tokenDetails: createDetails(details) })
  const short = { id: ETranslations.send_error_insufficient_balance, values: { token: 'COIN' } }
  const least = (amount: string) => ({
    id: ETranslations.send_error_minimum_amount,
    values: { amount, token: 'COIN' },
  })

  // A value of 300 is exactly the 100 coins at 3 and passes, and 300.01 is more than they are
  // worth. 182 converts to 60.666667, below the native minimum of 61. A price of 0 allows no
  // conversion, so no problem is reported.
  it.each([
    { amount: '100', problem: undefined },
    { amount: '100.000001', problem: short },
    { amount: '60.9', problem: least('61') },
    { amount: '', problem: least('61') },
    { amount: '1.9', isNative: false, problem: least('2') },
    { amount: '2', isNative: false, problem: undefined },
    { amount: '300', isFiat: true, problem: undefined },
    { amount: '300.01', isFiat: true, problem: short },
    {
      amount: '513.20',
      isFiat: true,
      price: '72.0436',
      balance: '7.123456',
      isNative: false,
      problem: undefined,
    },
    { amount: '182', isFiat: true, problem: least('61') },
    { amount: '0', isFiat: true, price: '0', problem: undefined },
  ])('"$amount" (value: $isFiat, native: $isNative)', ({ amount, problem, ...details }) => {
    expect(check(amount, details)).toEqual(problem)
  })

  it('names the reserve where that is what is missing', () => {
    const tokenDetails = { ...createDetails(), frozenBalanceParsed: '1.2' }
    const reserve = { id: ETranslations.send_error_reserve, values: { amount: '1.2', token: 'COIN' } }
    const checkReserved = (amount: string) =>
      checkAmount({ amount, isFiat: false, limits: { hasReserve: true }, tokenDetails })
    // With 100 available and 1.2 frozen, 100 passes, 101.2 is just covered by both together and
    // names the reserve, and 101.3 exceeds both.
    expect(['100', '101.2', '101.3'].map(checkReserved)).toEqual([undefined, reserve, short])
  })
})

it('lets a part of a token be sent on every chain that has some', () => {
  const tokenDetails = createDetails({ isNative: false })
  // Chains marked isSingleToken are left out. For the others a token minimum above 0.01 makes
  // checkAmount return a problem, and the assertion then lists the chain by name.
  const refusing = Array.from(vaultSettingsByImpl).filter(
    ([, limits]) =>
      !limits.isSingleToken && checkAmount({ amount: '0.01', isFiat: false, limits, tokenDetails }),
  )
  expect(refusing.map(([impl]) => impl)).toEqual([])
})

it('writes numbers for the eye, and never more than there is', () => {
  // The default mode rounds down. Rounding to the nearest would give 1,234.5679, more than the
  // number itself.
  expect(getFormattedNumber('1234.56789', { decimal: 4 })).toBe('1,234.5678')
  expect(getFormattedNumber(5, { decimal: 2, fullPrecision: true })).toBe('5.00')
  expect([getFormattedNumber('five'), getFormattedNumber(Infinity)]).toEqual([null, null])
})
