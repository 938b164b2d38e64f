/*
 * Checks that one account's address, in each of its written forms, gives the same three output
 * forms, while the bounce and test-only flags follow the text that was read. Malformed text has to
 * throw.
 */
import { expect, it } from 'vitest'
import { genAddressFromAddress, parseAddress, seeIfBounceable } from './tonAddress'

const normalAddress = '0:f2ff337431e97b308b4671342bd24c442716bb760ffe386bfbfd74e84cc4ca4f'
const nonBounceAddress = 'UQDy_zN0Mel7MItGcTQr0kxEJxa7dg_-OGv7_XToTMTKT1Cz'
const bounceAddress = 'EQDy_zN0Mel7MItGcTQr0kxEJxa7dg_-OGv7_XToTMTKTw12'
const testOnlyAddress = 'kQDy_zN0Mel7MItGcTQr0kxEJxa7dg_-OGv7_XToTMTKT7b8'

it('reads an address in all its forms', () => {
  const otherAlphabet = bounceAddress.replaceAll('-', '+').replaceAll('_', '/')
  for (const text of [normalAddress, nonBounceAddress, bounceAddress, otherAlphabet, testOnlyAddress]) {
    expect(genAddressFromAddress(text)).toEqual({ normalAddress, nonBounceAddress, bounceAddress })
    expect(parseAddress(text).isTestOnly).toBe(text === testOnlyAddress)
    // The raw form counts as bounceable too, because a missing flag falls back to true.
    expect(seeIfBounceable(text)).toBe(text !== nonBounceAddress)
  }
})

// Each text breaks a rule: the checksum, the length of 48, the 64 hex digits, or the workchains 0
// and -1.
it.each([
  ['a wrong letter', bounceAddress.replace('M', 'N')],
  ['a missing letter', bounceAddress.slice(1)],
  ['a short raw form', normalAddress.slice(0, -1)],
  ['an unknown workchain', normalAddress.replace('0:', '7:')],
  ['nothing', ''],
])('refuses %s', (_fault, text) => {
  expect(() => parseAddress(text)).toThrow('Not a TON address')
})
