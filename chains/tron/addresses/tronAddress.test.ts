/*
 * Checks that both written forms of an address are read as the same account, and that near misses
 * are refused.
 */
import { expect, it } from 'vitest'
import { toHexAddress, validateTronAddress } from './tronAddress'

const address = 'TR7NHqjeKQxGTCi8q8ZY4pL8otSzgjLj6t'
const hex = '41a614f803b6fd780986a42c78ec9c7f77e6ded13c'

it.each([address, hex, hex.toUpperCase()])('reads %s', (text) => {
  expect(toHexAddress(text)).toBe(hex)
  expect(validateTronAddress(text)).toEqual({
    isValid: true,
    normalizedAddress: address,
    displayAddress: address,
    address: text,
  })
})

// The second text differs from the valid address only in the case of its last letter. The "0x"
// form has 42 characters, so it is read as hex and fails on its beginning.
it.each([
  '',
  'TR7NHqjeKQxGTCi8q8ZY4pL8otSzgjLj6T',
  address.slice(0, -1),
  // The account's id on EVM chains, another version byte, a Bitcoin address.
  `0x${hex.slice(2)}`,
  `a0${hex.slice(2)}`,
  '1BvBMSEYstWetqTFn5Au4m4GFg7xJaNVN2',
])('refuses %s', (text) => {
  expect(validateTronAddress(text)).toEqual({ isValid: false, normalizedAddress: '', displayAddress: '' })
  expect(() => toHexAddress(text)).toThrow('Not a Tron address')
})
