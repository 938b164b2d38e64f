import { expect, it } from 'vitest'
import { EMessageTypesEth } from '@shared/enums/messageTypes'
import { readMessage } from './readMessage'

const { PERSONAL_SIGN, TYPED_DATA_V4, ETH_SIGN } = EMessageTypesEth

it.each([
  [TYPED_DATA_V4, '{"a":1}', '{\n  "a": 1\n}'],
  [TYPED_DATA_V4, '{"a"', '{"a"'],
  [TYPED_DATA_V4, '{"types":{},"message":{}}', '{\n  "message": {},\n  "types": {}\n}'],
  [PERSONAL_SIGN, '0x48c3a9', 'Hé'],
  [PERSONAL_SIGN, '0xff00', '0xff00'],
  [PERSONAL_SIGN, '0X4869', '0X4869'],
  [PERSONAL_SIGN, 'Hello', 'Hello'],
  [ETH_SIGN, '0x48c3a9', '0x48c3a9'],
])('reads %s %s', (type, message, expected) => {
  expect(readMessage({ type, message })).toBe(expected)
})
