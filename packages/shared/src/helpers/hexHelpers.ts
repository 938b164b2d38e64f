import { bytesHelpers } from './bytesHelpers'

type HexlifyOptions = {
  /** Leave out the leading "0x". */
  noPrefix?: boolean
  /** Make the number of digits even, as whole bytes need it. */
  hexPad?: 'left'
  /** Drop leading zeros; zero itself keeps one digit. */
  removeZeros?: boolean
}

function isHexString(value: unknown): value is string {
  return typeof value === 'string' && /^0x[0-9a-f]*$/i.test(value)
}

function addHexPrefix(hex: string): string {
  return /^0x/i.test(hex) ? hex : `0x${hex}`
}

function stripHexPrefix(hex: string): string {
  return hex.replace(/^0x/i, '')
}

/** Hex of a whole number that isn't negative, or of bytes. */
function hexlify(value: number | bigint | Uint8Array, options: HexlifyOptions = {}): string {
  let digits = value instanceof Uint8Array ? bytesHelpers.bytesToHex(value) : wholeNumberToHex(value)
  if (options.removeZeros) digits = digits.replace(/^0+(?=.)/, '')
  if (options.hexPad === 'left' && digits.length % 2 === 1) digits = `0${digits}`
  return options.noPrefix ? digits : `0x${digits}`
}

function wholeNumberToHex(value: number | bigint): string {
  if (typeof value === 'number' && !Number.isSafeInteger(value)) {
    throw new RangeError(`Not a safe whole number: ${value}`)
  }
  if (value < 0) throw new RangeError(`Negative number: ${value}`)
  return value.toString(16)
}

function hexStringToUtf8String(hex: string): string {
  return bytesHelpers.bytesToText(bytesHelpers.hexToBytes(hex), 'utf8')
}

function utf8StringToHexString(text: string): string {
  return bytesHelpers.textToHex(text, 'utf8')
}

export const hexHelpers = {
  isHexString,
  addHexPrefix,
  stripHexPrefix,
  hexlify,
  hexStringToUtf8String,
  utf8StringToHexString,
}
