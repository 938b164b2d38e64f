import { bytesToHex as toHex } from '@noble/hashes/utils.js'
import { base64 } from '@scure/base'

export type TextEncoding = 'hex' | 'utf8' | 'utf-8' | 'base64'

const encoder = new TextEncoder()

function utf8ToBytes(text: string): Uint8Array {
  return encoder.encode(text)
}

/** Reads whole bytes, with or without "0x". What isn't hex fails instead of giving fewer bytes. */
function hexToBytes(hex: string): Uint8Array {
  const digits = hex.replace(/^0x/i, '')
  if (digits.length % 2 === 1 || !/^[0-9a-f]*$/i.test(digits)) {
    // The text may be a key, so the message doesn't show it.
    throw new TypeError('Invalid hex text')
  }
  const bytes = new Uint8Array(digits.length / 2)
  for (let i = 0; i < bytes.length; i += 1) bytes[i] = Number.parseInt(digits.slice(i * 2, i * 2 + 2), 16)
  return bytes
}

/** The bytes of a text, which is hex unless an encoding is named; bytes pass unchanged. */
function toBuffer(value: Uint8Array | string, encoding: TextEncoding = 'hex'): Uint8Array {
  if (typeof value !== 'string') return value
  switch (encoding) {
    case 'hex':
      return hexToBytes(value)
    case 'base64':
      return base64.decode(value)
    default:
      return utf8ToBytes(value)
  }
}

/** Two lower-case digits a byte, no "0x". */
function bytesToHex(value: Uint8Array | string): string {
  return toHex(toBuffer(value))
}

function bytesToText(bytes: Uint8Array, encoding: TextEncoding = 'utf8'): string {
  switch (encoding) {
    case 'hex':
      return bytesToHex(bytes)
    case 'base64':
      return base64.encode(bytes)
    default:
      return new TextDecoder('utf-8', { ignoreBOM: true }).decode(bytes)
  }
}

function textToHex(text: string, encoding: TextEncoding = 'utf8'): string {
  return bytesToHex(toBuffer(text, encoding))
}

export const bytesHelpers = { toBuffer, bytesToHex, hexToBytes, utf8ToBytes, bytesToText, textToHex }
