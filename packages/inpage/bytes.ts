/**
 * Converts bytes to hex or base64 text, and hex back to bytes.
 */
export const bytesToHex = (bytes: ArrayLike<number>): string =>
  Array.from(bytes, (byte) => byte.toString(16).padStart(2, '0')).join('')

/**
 * '0x0aff' gives 10 and 255. An empty text matches nothing, hence the fallback to an empty list.
 */
export const hexToBytes = (hex: string): Uint8Array =>
  Uint8Array.from(hex.replace(/^0x/, '').match(/../g) ?? [], (pair) => Number.parseInt(pair, 16))

export const bytesToBase64 = (bytes: ArrayLike<number>): string =>
  btoa(Array.from(bytes, (byte) => String.fromCharCode(byte)).join(''))
