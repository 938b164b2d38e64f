import { describe, expect, it } from 'vitest'
import { hexHelpers } from './hexHelpers'

describe('hexHelpers', () => {
  it.each([
    [0, {}, '0x0'],
    [42161, { removeZeros: true }, '0xa4b1'],
    [0, { removeZeros: true }, '0x0'],
    [4096, { hexPad: 'left' }, '0x1000'],
    [256, { hexPad: 'left', noPrefix: true }, '0100'],
    [2n ** 256n - 1n, {}, `0x${'f'.repeat(64)}`],
    [Uint8Array.from([0, 10]), {}, '0x000a'],
    [Uint8Array.from([0, 10]), { removeZeros: true }, '0xa'],
  ] as const)('hexlify(%s, %j)', (value, options, hex) => {
    expect(hexHelpers.hexlify(value, options)).toBe(hex)
  })

  it.each([-1, 1.5, 2 ** 53, Number.NaN])('refuses %s, which has no exact hex', (value) => {
    expect(() => hexHelpers.hexlify(value)).toThrow(RangeError)
  })

  it('adds and removes the prefix once and tells hex texts by it', () => {
    expect([hexHelpers.addHexPrefix('0xab'), hexHelpers.addHexPrefix('ab')]).toEqual(['0xab', '0xab'])
    expect([hexHelpers.stripHexPrefix('0xab'), hexHelpers.stripHexPrefix('ab')]).toEqual(['ab', 'ab'])
    const texts = ['0xAb', '0x', 'ab', '0xg', 12]
    expect(texts.map((text) => hexHelpers.isHexString(text))).toEqual([true, true, false, false, false])
  })

  it('carries text through hex', () => {
    expect(hexHelpers.utf8StringToHexString('é')).toBe('c3a9')
    expect(hexHelpers.hexStringToUtf8String('0xc3a9')).toBe('é')
  })
})
