/*
 * Checks the CBOR writer and reader against each other and against fixed hex. The first table goes
 * both ways, since those writings are the deterministic ones. Later tables cover what is only
 * read, what is refused and by which message, and how a list or map is split into its original
 * bytes.
 */
import { expect, it } from 'vitest'
import { bytesHelpers } from '../helpers/bytesHelpers'
import { CborTag, readCbor, splitCbor, writeCbor } from './cbor'
import type { CborValue } from './cbor'

const { bytesToHex, hexToBytes } = bytesHelpers
const bytes = (hex: string) => hexToBytes(hex)

// From the examples of the published format.
const examples: [value: CborValue, hex: string][] = [
  [0n, '00'],
  [23n, '17'],
  [24n, '1818'],
  [1000n, '1903e8'],
  [1_000_000n, '1a000f4240'],
  [1_000_000_000_000n, '1b000000e8d4a51000'],
  [2n ** 64n - 1n, '1bffffffffffffffff'],
  [2n ** 64n, 'c249010000000000000000'],
  [-(2n ** 64n), '3bffffffffffffffff'],
  [-(2n ** 64n) - 1n, 'c349010000000000000000'],
  [-1n, '20'],
  [-1000n, '3903e7'],
  [false, 'f4'],
  [true, 'f5'],
  [null, 'f6'],
  ['', '60'],
  ['ü水', '65c3bce6b0b4'],
  [bytes('01020304'), '4401020304'],
  [new CborTag(1n, 1_363_896_240n), 'c11a514b67b0'],
  [new CborTag(24n, bytes('6449455446')), 'd818456449455446'],
  [[1n, [2n, 3n], []], '8301820203' + '80'],
  [Array.from({ length: 25 }, () => 1n), `9819${'01'.repeat(25)}`],
  [new Map<CborValue, CborValue>([['a', 1n], ['b', [2n, 3n]]]), 'a26161016162820203'], // prettier-ignore
]

// A negative n is stored as -1 - n, so -1000n becomes 999, or 3903e7. From 64 bits on, the same
// rest moves into a tagged byte string.
it.each(examples)('%s is %s', (value, hex) => {
  expect(bytesToHex(writeCbor(value))).toBe(hex)
  expect(readCbor(bytes(hex))).toEqual(value)
})

it('writes a map in the order of its keys, whatever order they came in', () => {
  const keys: CborValue[] = [false, [-1n], 'aa', 100n, 'z', -1n, [100n], 10n]
  const map = new Map(keys.map((key) => [key, null]))
  // Keys are sorted by their written bytes, not by length: 100n, as 1864, comes before -1n, as 20,
  // though it is longer.
  expect(bytesToHex(writeCbor(map))).toBe('a80af61864f620f6617af6626161f6811864f68120f6f4f6')
})

it.each<[hex: string, value: CborValue]>([
  ['5f42010243030405ff', bytes('0102030405')],
  ['7f657374726561646d696e67ff', 'streaming'],
  ['9f018202039f0405ffff', [1n, [2n, 3n], [4n, 5n]]],
  ['bf61610161629f0203ffff', new Map<CborValue, CborValue>([['a', 1n], ['b', [2n, 3n]]])], // prettier-ignore
  ['1800', 0n],
  ['c240', 0n],
])('reads %s, though it would write it in another way', (hex, value) => {
  expect(readCbor(bytes(hex))).toEqual(value)
})

// 9bffffffffffffffff announces 2^64 - 1 items, yet fails at the first one missing. In
// a24101f64101f6 both keys are the byte 01, which a Map alone would keep apart.
it.each([
  ['', 'ends too early'],
  ['1903', 'ends too early'],
  ['9bffffffffffffffff', 'ends too early'],
  ['9f01', 'ends too early'],
  ['0000', 'follows'],
  ['a201010102', 'twice'],
  ['a24101f64101f6', 'twice'],
  ['1c', 'begins'],
  ['ff', 'length'],
  ['5f6161ff', 'part'],
  ['f97c00', 'Unknown'],
  ['c201', 'no bytes'],
])('refuses %s', (hex, message) => {
  expect(() => readCbor(bytes(hex))).toThrow(message)
})

it.each([
  ['821800a10102', ['1800', 'a10102']],
  ['9f8101c100ff', ['8101', 'c100']],
  ['bf011802a000ff', ['01', '1802', 'a0', '00']],
])('takes %s apart without writing its parts anew', (hex, parts) => {
  // 1800 stays as it came, though writeCbor would make it 00. The closing ff belongs to no part.
  expect(splitCbor(bytes(hex)).map(bytesToHex)).toEqual(parts)
})

it('refuses to write what would be read as something else', () => {
  // Two arrays with equal bytes are two keys to a Map, but both are written as 4101.
  const twice = new Map([bytes('01'), bytes('01')].map((key) => [key, null]))
  expect(() => writeCbor(twice)).toThrow('twice')
  expect(() => writeCbor(new CborTag(-1n, null))).toThrow(RangeError)
})
