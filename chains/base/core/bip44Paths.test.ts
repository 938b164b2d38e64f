/*
 * Checks how an address's path is built from its account's, validated and cut back.
 */
import { expect, it } from 'vitest'
import { checkIfValidPath, getBIP44Path, getUtxoAccountPrefixPath } from './bip44Paths'

it('finds the path of an address', () => {
  const account = { path: "m/84'/0'/0'", addresses: { '0/0': 'first', '1/0': 'second', '1/1': 'second' } }
  // Two entries match; the first, 1/0, wins.
  expect(getBIP44Path({ account, address: 'second', validate: true })).toBe("m/84'/0'/0'/1/0")
  expect(getBIP44Path({ account, address: 'other', validate: false })).toBe("m/84'/0'/0'/")
  // Without a match the path ends in a slash, which makes five segments, not six.
  expect(() => getBIP44Path({ account, address: 'other', validate: true })).toThrow('Invalid BIP44 path')
  expect(() => checkIfValidPath("m/44'/0'/0'/0/0/1")).toThrow("Invalid BIP44 path: m/44'/0'/0'/0/0/1")
  expect(getUtxoAccountPrefixPath({ fullPath: "m/84'/0'/0'/0/5" })).toBe("m/84'/0'/0'")
  expect(getUtxoAccountPrefixPath({ fullPath: 'm/0' })).toBe('')
})
