/*
 * Writes a key and prefix as an address and reads them back, with prefixes on both sides of 64,
 * where one byte becomes two.
 */
import { expect, it } from 'vitest'
import { readAddress, writeAddress } from './dotAddress'

it.each([0, 2, 63, 64, 126, 255, 256, 16_383])('reads the network that an address names: %i', (prefix) => {
  const account = { publicKey: '5c'.repeat(32), prefix }
  expect(readAddress(writeAddress(account))).toEqual(account)
})
