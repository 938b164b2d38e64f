import type { BigNumber } from 'bignumber.js'
import { numberToHex } from './numberToHex'

/** The form in which amounts of token calls are compared. */
export function toBigIntHex(value: BigNumber): string {
  return numberToHex(value)
}
