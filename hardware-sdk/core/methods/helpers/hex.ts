import { hexHelpers } from '@shared/helpers/hexHelpers'

/** Devices take numbers without leading zeros, and 0 as no bytes at all. */
export const stripHexStartZeroes = (hex: string): string => hexHelpers.stripHexPrefix(hex).replace(/^0+/, '')

/** Decimal digits are read as such, also where they could be hex. */
export function parseChainId(value: unknown): number {
  if (typeof value === 'number') return value
  const text = typeof value === 'string' ? value.trim() : value
  if (text === undefined || text === null || text === '') return 0
  if (typeof text === 'string' && /^\d+$/.test(text)) return Number(text)
  if (typeof text === 'string' && /^(0x)?[0-9a-f]+$/i.test(text)) return Number.parseInt(text, 16)
  throw new Error(`Invalid chainId ${String(value)}`)
}
