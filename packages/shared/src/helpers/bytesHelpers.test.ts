/*
 * Checks reading text into bytes and writing it back, with hex as the default encoding for
 * reading.
 */
import { describe, expect, it } from 'vitest'
import { bytesHelpers } from './bytesHelpers'

describe('bytesHelpers', () => {
  it.each([
    ['0x00FF', undefined, [0, 255]],
    ['00ff', 'hex', [0, 255]],
    ['', undefined, []],
    ['é', 'utf-8', [0xc3, 0xa9]],
    ['AP8=', 'base64', [0, 255]],
  ] as const)('reads %j as %s', (text, encoding, bytes) => {
    expect([...bytesHelpers.toBuffer(text, encoding)]).toEqual(bytes)
  })

  // Only one prefix is taken off, so '0x0x00' leaves '0x00', whose "x" is no digit; 'abc' has an
  // odd length.
  it.each(['abc', 'zz', '0x0g', ' 00', '0x0x00'])('refuses %j, which is no hex of whole bytes', (text) => {
    expect(() => bytesHelpers.hexToBytes(text)).toThrow('Invalid hex text')
  })

  it('writes bytes back as they were read', () => {
    const bytes = Uint8Array.from([0, 1, 15, 16, 255])
    expect(bytesHelpers.bytesToHex(bytes)).toBe('00010f10ff')
    expect(bytesHelpers.bytesToHex('0x00010F10FF')).toBe('00010f10ff')
    for (const encoding of ['hex', 'base64'] as const) {
      expect(bytesHelpers.toBuffer(bytesHelpers.bytesToText(bytes, encoding), encoding)).toEqual(bytes)
    }
    // A `TextDecoder` drops a leading U+FEFF unless `ignoreBOM` is set, so this text would come
    // back shorter.
    expect(bytesHelpers.bytesToText(bytesHelpers.utf8ToBytes('\uFEFF€ 🔑'))).toBe('\uFEFF€ 🔑')
  })
})
