/*
 * Checks multi-part messages against fixed texts, and encoder and decoder against each other. The
 * bytes come from a seeded generator, so a length alone names a message, which can be rebuilt for
 * comparison. One test pins exact output; the others feed chosen or damaged parts to a decoder and
 * look at its progress and result.
 */
import { sha256 } from '@noble/hashes/sha2.js'
import { concatBytes } from '@noble/hashes/utils.js'
import { expect, it } from 'vitest'
import { writeCbor } from '../cbor/cbor'
import { bytesHelpers } from '../helpers/bytesHelpers'
import { readByteWords } from './byteWords'
import { createRandom } from './createRandom'
import { createUrDecoder } from './createUrDecoder'
import { createUrEncoder } from './createUrEncoder'
import { writeUr } from './Ur'

/** The messages of the standard's own examples. */
function makeBytes(length: number): Uint8Array {
  const random = createRandom(bytesHelpers.utf8ToBytes('Wolf'))
  return Uint8Array.from({ length }, () => Math.floor(random() * 256))
}
const makeUr = (length: number) => ({ type: 'bytes', cbor: writeCbor(makeBytes(length)) })

/**
 * `nextPart` counts up before it writes, so from 0 on, index n holds part n + 1.
 */
const encode = (length: number, count: number, maxFragmentLength = 30) => {
  const encoder = createUrEncoder({ ur: makeUr(length), maxFragmentLength, firstSeqNum: 0 })
  return Array.from({ length: count }, () => encoder.nextPart())
}

it('writes what the standard says', () => {
  expect(writeUr(makeUr(50)).toLowerCase()).toBe(
    'ur:bytes/hdeymejtswhhylkepmykhhtsytsnoyoyaxaedsuttydmmhhpktpmsrjtgwdpfnsboxgwlbaawzuefywkdplrsrjynbvygabwjldapfcsdwkbrkch',
  )
  expect(encode(256, 1)[0].toLowerCase()).toBe(
    'ur:bytes/1-9/lpadascfadaxcywenbpljkhdcahkadaemejtswhhylkepmykhhtsytsnoyoyaxaedsuttydmmhhpktpmsrjtdkgslpgh',
  )
  const encoder = createUrEncoder({
    ur: { type: 'bytes', cbor: makeBytes(256) },
    maxFragmentLength: 30,
    firstSeqNum: 0,
  })
  const parts = Array.from({ length: 20 }, () => encoder.nextPart().toLowerCase().split('/')[2])
  const all = concatBytes(...parts.map((words) => readByteWords(words) ?? new Uint8Array()))
  // Each part takes 42 bytes, 13 of CBOR heads and numbers and 29 of fragment. A text that failed
  // its checksum would add none.
  expect(all).toHaveLength(840)
  expect(bytesHelpers.bytesToHex(sha256(all))).toBe(
    '9863e3d23644432b344d3f59505aa244539cc598989a015434c85da050e5e2c7',
  )
})

// 2000 bytes make 2003 of CBOR, so 67 fragments: index 201 is part 202, and only mixes arrive.
it.each([
  ['in one text', 12, () => true],
  ['without every third part', 2000, (at: number) => at % 3 !== 2],
  ['from the middle on', 2000, (at: number) => at > 200],
  ['by mixes of even numbers only', 700, (at: number) => at > 40 && at % 2 === 0],
])('a message arrives %s', (_name, length, isSeen) => {
  const decoder = createUrDecoder()
  const seen = encode(length, 600).filter((_, at) => isSeen(at))
  // 0 if no text completes the message, which the bound below would let pass; the check of
  // `progress` catches that.
  const needed = seen.findIndex((text) => decoder.receive(text).isComplete) + 1
  expect(decoder.getReception()).toMatchObject({ progress: 1, ur: makeUr(length) })
  // A few more than there are fragments.
  expect(needed).toBeLessThan(length / 30 + 15)
})

it('takes no part of another message, and nothing that was misread', () => {
  const parts = encode(300, 11)
  const others = [
    ...encode(290, 11),
    ...encode(300, 11, 25),
    ...parts.map((text) => text.replace('BYTES', 'X')),
  ]
  const misread = parts.map((text) => text.replace(/.$/, (letter) => (letter === 'A' ? 'B' : 'A')))
  // One byte is the right fragment length here, 4e9 / 4e9 = 1, so only the limit on the count
  // refuses it.
  const claims = writeUr({
    type: 'bytes/1-4000000000',
    cbor: writeCbor([1n, 4_000_000_000n, 4_000_000_000n, 1n, Uint8Array.of(1)]),
  })
  const decoder = createUrDecoder()
  for (const text of ['ur:', 'UR:BYTES', claims, ...misread]) decoder.receive(text)
  expect(decoder.getReception().partCount).toBe(0)
  // Binds the decoder to this message, with 1 of 11 fragments known.
  decoder.receive(parts[0])
  const { progress } = decoder.getReception()
  for (const text of [...others, ...misread]) decoder.receive(text)
  expect(decoder.getReception().progress).toBe(progress)
  for (const text of parts) decoder.receive(text)
  expect(decoder.getReception().ur).toEqual(makeUr(300))
})
