import { InvalidTransferValue } from '@shared/errors'

/** No chain counts that far, and millions of digits hold the page for seconds. */
const mostDigits = 1000

/**
 * Reads an amount in token units as a whole number of the smallest unit, for screens and for signing alike.
 * It refuses what it can't read or represent: a rounded amount is another amount.
 */
export function parseAmount({ amount, decimals }: { amount: string; decimals: number }): bigint {
  if (amount.length > mostDigits) throw new InvalidTransferValue('An amount of too many digits')
  const [, whole = '', fraction = ''] = /^(\d*)(?:\.(\d*))?$/.exec(amount) ?? []
  if (!whole && !fraction) throw new InvalidTransferValue(`Not an amount: "${amount}"`)
  // Of a token that was half told. Five coins would be read as five of the smallest unit.
  if (!Number.isInteger(decimals)) throw new InvalidTransferValue(`Unknown decimals: ${amount}`)
  if (/[1-9]/.test(fraction.slice(decimals))) {
    throw new InvalidTransferValue(`More than ${decimals} decimals: ${amount}`)
  }
  return BigInt(whole + fraction.slice(0, decimals).padEnd(decimals, '0'))
}
