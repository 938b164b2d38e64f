/*
 * Turns paths between text and lists of 32-bit indexes, where the upper half of the range marks
 * hardened ones. Both text and lists come in through validatePath, which reads each index strictly
 * and then checks the length. What can't be read ends in refuse, which throws an invalid parameter
 * error.
 */
import { HardwareErrorCode } from '@shared/errors/HardwareErrorCode'
import { HardwareError } from '../../definitions/HardwareError'

const HARDENED = 0x80000000
const MAX_INDEX = 0xffffffff

/**
 * Adds, because a bitwise or would give a negative number in JavaScript. 44 becomes 2147483692.
 */
export const toHardened = (index: number): number => index + HARDENED
/** An index that isn't hardened stays as it is. */
export const fromHardened = (index: number): number => (index >= HARDENED ? index - HARDENED : index)

const refuse = (text: string): never => {
  throw new HardwareError(HardwareErrorCode.CallMethodInvalidParameter, text)
}

/** What isn't exactly a number below the hardened ones could name another key. */
function readSegment(segment: string): number {
  // Where the pattern fails, as for "0h", digits stays empty. "0" is a string that isn't empty, so
  // index 0 passes.
  const [, digits = ''] = /^(\d+)'?$/.exec(segment) ?? []
  if (!digits)
    return refuse(/^-\d/.test(segment) ? 'Path cannot contain negative values' : 'Not a valid path')
  const index = Number(digits)
  if (index >= HARDENED) return refuse('Not a valid path')
  return segment.endsWith("'") ? toHardened(index) : index
}

/** The numbers of a path such as "m/44'/60'/0'/0/0", by BIP-32. */
export function getHDPath(path: string): number[] {
  const [root, ...segments] = path.toLowerCase().split('/')
  if (root !== 'm') return refuse('Not a valid path')
  // Empty segments and further "m"s are dropped, so "m/" gives an empty list like "m".
  return segments.filter((segment) => segment !== '' && segment !== 'm').map(readSegment)
}

function readIndex(value: unknown): number {
  // Only plain digits are converted here. "44'" stays a string and is refused below, so list items
  // carry hardening in the number.
  const index = typeof value === 'string' && /^-?\d+$/.test(value) ? Number(value) : value
  if (typeof index !== 'number' || !Number.isSafeInteger(index) || index > MAX_INDEX) {
    return refuse('Not a valid path')
  }
  return index < 0 ? refuse('Path cannot contain negative values') : index
}

export function validatePath(path: unknown, minLength = 0, firstThreeOnly = false): number[] {
  const read = () => {
    if (typeof path === 'string') return getHDPath(path)
    return Array.isArray(path) ? path.map(readIndex) : refuse('Not a valid path')
  }
  const address_n = read()
  // Counts the whole path, before it is cut to three.
  if (address_n.length < minLength) return refuse('Not a valid path')
  return firstThreeOnly ? address_n.slice(0, 3) : address_n
}

export const serializedPath = (address_n: readonly number[]): string =>
  ['m', ...address_n.map((index) => (index >= HARDENED ? `${index - HARDENED}'` : String(index)))].join('/')

/**
 * Holds only for a hardened second index: for coin type 60, a plain 60 doesn't match, nor does a
 * path too short to have one.
 */
export const isEqualBip44CoinType = (address_n: readonly number[], coinType: number): boolean =>
  address_n[1] === toHardened(coinType)
