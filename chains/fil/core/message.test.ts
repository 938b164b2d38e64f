/*
 * Compares the message encoding with that of an independent library, then checks that it reads
 * back unchanged. Address parsing and the mapping from EVM addresses are tested alongside, as the
 * encoding relies on them.
 */
import { transactionSerialize } from '@zondax/filecoin-signing-tools'
import { expect, it } from 'vitest'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { findEvmAccount, parseAddress } from '../addresses/filAddress'
import { readEncodedTx } from '../transactions/encodedTx'
import { getCID, readMessage, writeMessage } from './message'

const From = 'f1qode47ievxlxzk6z2viuovedabmn3tq6t57uqhq'
const bls = 'f3vvmn62lofvhjd2ugzca6sof2j2ubwok6cj4xxbfzz4yuxfkgobpihhd2thlanmsh3w2ptld2gqkn2jvlss4a'

// The recipients cover all five protocols. The amounts sit at byte edges: 0 has no bytes, 127 is
// 7f and 128 is 80, and a zero sign byte goes before any that isn't 0.
it.each([
  ['f01024', '0'],
  ['f09223372036854775807', '1'],
  [From, '127'],
  ['f24vg6ut43yw2h2jqydgbg2xq7x6f4kub3bg6as6i', '128'],
  [bls, '255'],
  ['f410f2oekwcmo2pueydmaq53eic2i62crtbeyuzx2gmy', '256000000000000000000000000'],
])('writes a message to %s as others do', (To, Value) => {
  const fee = { GasLimit: 0, GasFeeCap: '65536', GasPremium: '0' }
  const message = readEncodedTx({ To, From, Value, Nonce: 300, Method: 3_844_450_837, ...fee })
  const bytes = writeMessage(message)
  expect(bytesHelpers.bytesToHex(bytes)).toBe(transactionSerialize(message))
  // Six bytes of head and 32 of hash.
  expect(getCID(bytes)).toHaveLength(38)
  expect(readMessage({ bytes, isTestnet: false })).toEqual(message)
})

// The number ending in 808 is 2^63, one too many. Swapping the protocol digit fails as well,
// because the checksum covers it.
it.each([
  '',
  'f5abc',
  'F01024',
  'f00001',
  'f09223372036854775808',
  From.replace('q6t5', 'q6t6'),
  From.replace('f1', 'f2'),
  bls.replace('f3', 'f1'),
  'f4102f2oekwcmo2pueydmaq53eic2i62crtbeyuzx2gmy',
  `${From} `,
])('takes "%s" for no address', (text) => {
  expect(() => parseAddress(text)).toThrow()
})

// Hex 4d2 is 1234. Mixed case counts as a checksum, so a single wrong capital is refused.
it.each([
  ['0xd388ab098ed3e84c0d808776440b48f685198498', 'f410f2oekwcmo2pueydmaq53eic2i62crtbeyuzx2gmy'],
  // A number in the clothes of an address: there is no other account behind it.
  ['0xff000000000000000000000000000000000004d2', 'f01234'],
  ['0xD388ab098ed3e84c0d808776440b48f685198498', undefined],
  ['d388ab098ed3e84c0d808776440b48f685198498', undefined],
])('%s of the EVM is %s', (text, address) => {
  expect(findEvmAccount({ text, isTestnet: false })).toBe(address)
})
