/*
 * Checks the readers against what the page's writePayload produces and against payloads put
 * together by hand. The round trips show that values keep both their content and their type. The
 * hand-made ones cover the older script form, which the tests build with a Serializer, and broken
 * input.
 */
import {
  AccountAddress,
  Bool,
  FixedBytes,
  MoveOption,
  MoveString,
  MoveVector,
  Serializer,
  U256,
  U64,
  U8,
} from '@aptos-labs/ts-sdk'
import { expect, it } from 'vitest'
import { writePayload } from '../../../packages/inpage/aptos/writePayload'
import { EArgumentType, ETransactionPayloadType } from '@bridge/aptosMessages'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { readBytes } from './readBytes'
import { readPayload } from './readPayload'

const address = AccountAddress.from(`0x${'a'.repeat(64)}`)
/**
 * The last whole number up to which a JavaScript number is exact, and so the border between number
 * and bigint in readArgument.
 */
const largest = Number.MAX_SAFE_INTEGER
const call = { function: '0x1::shop::buy' as const, typeArguments: ['0x1::coin::Coin<u8>'] }

it('reads what a page has written, argument for argument', () => {
  const functionArguments = [
    null,
    undefined,
    true,
    largest,
    2n ** 200n,
    'text',
    Uint8Array.of(1, 2),
    Uint8Array.of(3).buffer,
    [1, ['a', null], new U8(7)],
    new MoveOption(new U64(5)),
    new MoveOption<U8>(),
    new MoveString(''),
    new FixedBytes(Uint8Array.of(4, 5)),
    new MoveVector([new MoveString('a'), new MoveString('b')]),
    new U256(9n),
    new Bool(false),
    address,
  ]
  expect(readPayload(writePayload({ ...call, functionArguments }))).toEqual({ ...call, functionArguments })
  // From here on a number isn't exact any more.
  const [large] =
    readPayload(writePayload({ ...call, functionArguments: [largest + 1] })).functionArguments ?? []
  // 9007199254740992 is a power of two, so the page can still write it correctly, but it comes
  // back as a bigint.
  expect(large).toBe(BigInt(largest) + 1n)
  // An address as a nested object with raw bytes has to arrive as an AccountAddress.
  const old = { value: { address: address.toUint8Array() } }
  const written = writePayload({ ...call, functionArguments: [old as never] })
  expect(readPayload(written).functionArguments).toEqual([address])

  const multisig = { ...call, multisigAddress: address, functionArguments: [5] }
  // The type arguments come back as TypeTag objects and not as the text that was given, so the
  // test asks just for one object in the list.
  expect(readPayload(writePayload(multisig))).toMatchObject({ ...multisig, typeArguments: [{}] })
  // Both arguments have a Move type already, so toScriptArgument has to leave them as they are.
  const script = { bytecode: Uint8Array.of(1), typeArguments: [], functionArguments: [new U64(5), address] }
  expect(readPayload(writePayload(script))).toEqual(script)
})

// The list holds a plain 5 and a plain [true]. What is expected has U64 and Bool in their place.
it('gives the arguments of older scripts their types', () => {
  const list = new Serializer()
  const add = (tag: EArgumentType) => list.serializeU32AsUleb128(tag)
  add(EArgumentType.NUMBER)
  list.serializeU64(5)
  add(EArgumentType.ARRAY)
  list.serializeU32(1)
  add(EArgumentType.BOOLEAN)
  list.serializeBool(true)
  const output = new Serializer()
  output.serializeU32AsUleb128(ETransactionPayloadType.SCRIPT_LEGACY)
  output.serializeBytes(Uint8Array.of(9))
  output.serializeVector([])
  // The flag that readOptionalText reads ahead of the text.
  output.serializeBool(true)
  output.serializeStr(bytesHelpers.bytesToHex(list.toUint8Array()))
  expect(readPayload(bytesHelpers.bytesToHex(output.toUint8Array()))).toEqual({
    bytecode: Uint8Array.of(9),
    typeArguments: [],
    functionArguments: [new U64(5), new MoveVector([new Bool(true)])],
  })
})

// In the third payload the argument text is "63", hex for 99. In the fourth it is "12ffffffff":
// the tag of a list, then a count of 4294967295 with no byte left after it.
it.each([
  ['09', 'Invalid transaction payload type'],
  ['0403', 'Invalid multisig address type'],
  // An argument of the kind 99, and a list of more than there is.
  ['00013100023633', 'Unknown script argument type: 99'],
  ['000131000a31326666666666666666', 'can’t be read'],
])('refuses the payload %s', (hex, reason) => {
  expect(() => readPayload(hex)).toThrow(reason)
})

it('reads bytes in each form in which sites write them', () => {
  const forms = [[1, 2, 255], { 0: 1, 1: 2, 2: 255 }, '1,2,255', '0102ff', '0x0102ff']
  for (const form of forms) expect(readBytes(form)).toEqual(Uint8Array.of(1, 2, 255))
  // 256 is the first number too large for a byte, and "x" has no digits.
  for (const form of [5, '', [256], '1,x', null]) expect(() => readBytes(form)).toThrow('invalidParams')
})
