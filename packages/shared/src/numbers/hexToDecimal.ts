import { KelvraLocalError } from '@shared/errors'
import { hexHelpers } from '@shared/helpers/hexHelpers'

/** The whole number that hex digits stand for, with or without "0x". */
export function hexToDecimal(hex: string): bigint {
  const digits = hexHelpers.stripHexPrefix(hex)
  if (!/^[0-9a-f]+$/i.test(digits)) throw new KelvraLocalError(`Not a hexadecimal number: "${hex}"`)
  return BigInt(`0x${digits}`)
}
