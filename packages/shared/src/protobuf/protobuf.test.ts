/*
 * Holds the message codec to exact bytes in both directions, then to its limits: defaults left
 * out, unknown fields skipped, bad values and malformed bytes refused with a `TypeError`. One
 * table of fields serves all the cases.
 */
import { expect, it } from 'vitest'
import { bytesHelpers } from '../helpers/bytesHelpers'
import { flag, hex, message, named, optional, plain, repeated, text, wholeNumber } from './protobuf'

const { bytesToHex, hexToBytes } = bytesHelpers

const inner = message({ a: plain(1, wholeNumber) })
const codec = message({
  // Written by number, not in the order of the table.
  inner: optional(3, inner),
  a: plain(1, wholeNumber),
  b: plain(2, text),
  given: optional(4, flag),
  list: repeated(5, wholeNumber),
  kind: plain(6, named({ first: 0, second: 1 })),
  bytes: plain(16, hex),
})

// 150 becomes `9601`: its low seven bits, 22, plus 128 for "more follows", then 1. Field 16 needs
// a tag of two bytes, as 16 * 8 + 2 is 130.
it.each([
  [{ a: 150 }, '089601'],
  [{ b: 'testing' }, '120774657374696e67'],
  [{ inner: { a: 150 }, a: 1 }, '08011a03089601'],
  [{ a: -2 }, '08feffffffffffffffff01'],
  [{ a: Number.MAX_SAFE_INTEGER }, '08ffffffffffffff0f'],
  [{ inner: {}, given: false }, '1a002000'],
  [{ list: [0, 300], kind: 'second', bytes: '00ff' }, '280028ac023001820102' + '00ff'],
] as const)('%j is %s', (value, bytes) => {
  expect(bytesToHex(codec.write(value))).toBe(bytes)
  expect(codec.decode(hexToBytes(bytes))).toEqual(value)
})

it('leaves out what a missing field means, and passes over fields of newer writers', () => {
  expect(codec.encode({ a: 0, b: '', kind: 'first', list: [], bytes: undefined })).toHaveLength(0)
  // `3a` is 7 * 8 + 2: field 7, whose length must be read to find where `0801` begins.
  expect(codec.decode(hexToBytes('3a01ff' + '0801'))).toEqual({ a: 1 })
})

it.each<object | null>([
  { a: 2 ** 53 },
  { a: 1.5 },
  { a: '1' },
  { b: 1 },
  { kind: 'third' },
  { bytes: 'abc' },
  { list: 1 },
  { inner: { b: 'x' } },
  { toString: 'x' },
  null,
])('refuses %j, which would be written as something else', (value) => {
  expect(() => codec.write(value)).toThrow(TypeError)
})

// `0a00` and `1001` are well formed, but carry bytes for a number and a number for a text.
it.each(['08', '0896', '1205ff', '0a00', '1001', '0d00000000', `08${'ff'.repeat(10)}01`, '3005'])(
  'refuses the bytes %s',
  (bytes) => {
    expect(() => codec.decode(hexToBytes(bytes))).toThrow(TypeError)
  },
)
