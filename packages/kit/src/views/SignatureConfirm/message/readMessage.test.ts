/*
 * Pins down how a message is turned into text that a person can read, and when it is left as it
 * came.
 */
import { expect, it } from 'vitest'
import { EMessageTypesCommon, EMessageTypesEth } from '@shared/enums/messageTypes'
import { readMessage } from './readMessage'

const { PERSONAL_SIGN, TYPED_DATA_V4, ETH_SIGN } = EMessageTypesEth

// The bytes 48 c3 a9 are UTF-8 for "Hé", while ff 00 isn't valid UTF-8 and stays hex. Marks that
// change the reading direction are spelled out, as they could make an amount look different.
it.each([
  [TYPED_DATA_V4, '{"a":1}', '{\n  "a": 1\n}'],
  [TYPED_DATA_V4, '{"a"', '{"a"'],
  [TYPED_DATA_V4, '{"types":{},"message":{"b":2}}', '{\n  "message": {\n    "b": 2\n  },\n  "types": {}\n}'],
  [PERSONAL_SIGN, '0x48c3a9', 'Hé'],
  [PERSONAL_SIGN, '0xff00', '0xff00'],
  [PERSONAL_SIGN, '0X4869', '0X4869'],
  [PERSONAL_SIGN, 'Hello', 'Hello'],
  [PERSONAL_SIGN, 'Pay \u202eecila\u202c', 'Pay \\u202eecila\\u202c'],
  [PERSONAL_SIGN, 'Pay \u200f5 1000\u200f', 'Pay \\u200f5 1000\\u200f'],
  [ETH_SIGN, '0x48c3a9', '0x48c3a9'],
])('reads %s %s', (type, message, expected) => {
  expect(readMessage({ type, message })).toBe(expected)
})

it('reads the text that a Cosmos account signs, and takes no other chain’s for one', () => {
  const signed = {
    type: EMessageTypesCommon.SIMPLE_SIGN,
    message: '{"data":"Log in\\nto it","signer":"cosmos1a"}',
  }
  expect(readMessage({ ...signed, networkId: 'cosmos--osmosis-1' })).toBe('Log in\nto it')
  expect(readMessage({ ...signed, networkId: 'ada--0' })).toBe(signed.message)
})

it('draws no gaps before data that lies in a thousand levels', () => {
  // The message has 106,003 characters. Two spaces per level would put some 2,000 before each of
  // the 50,001 numbers, about 100 million in all.
  const message = `${'{"a":'.repeat(1000)}[${'1,'.repeat(50_000)}1]${'}'.repeat(1000)}`
  expect(readMessage({ type: TYPED_DATA_V4, message }).length).toBeLessThan(2 * message.length)
})
