/*
 * Feeds chunks to a fresh reader in each case and checks the payload that the last one completes,
 * or the `RangeError`. The chunks come from the real `frameMessage`, so reader and framing are
 * tested against each other.
 */
import { expect, test } from 'vitest'
import { createMessageReader } from './createMessageReader'
import { frameMessage, HEADER_SIZE } from './framing'

/**
 * The reader asks `isMessageNumber`, so the message table must have this number and must lack the
 * next one.
 */
const known = 1
const unknown = 0xfffe
const bytes = (length: number, fill = 7) => new Uint8Array(length).fill(fill)
/**
 * Frames a whole message and cuts its payload off, which leaves a header that announces `length`
 * bytes.
 */
const header = (number: number, length: number) =>
  frameMessage({ number, payload: bytes(length) }).slice(0, HEADER_SIZE)
const join = (...parts: Uint8Array[]) => Uint8Array.from(parts.flatMap((part) => [...part]))

/**
 * Announces 30 bytes and brings 10, so 20 are still to come.
 */
const begun = join(header(known, 30), bytes(10))

test.each<[string, Uint8Array[], Uint8Array | undefined]>([
  ['a message in one part', [join(header(known, 2), bytes(2))], bytes(2)],
  ['one without data', [header(known, 0)], bytes(0)],
  ['a part too short for a header is data', [begun, header(known, 5).slice(0, 8), bytes(12)], undefined],
  [
    'a message that breaks off gives way',
    [begun, bytes(5), join(header(known, 3), bytes(3, 9))],
    bytes(3, 9),
  ],
  ['data for no message is dropped', [bytes(20), join(header(known, 1), bytes(1))], bytes(1)],
])('%s', (_, chunks, payload) => {
  const reader = createMessageReader()
  const last = chunks.map((chunk) => reader.read(chunk)).at(-1)
  // Only the case with the short part has no payload of its own; it expects 10 + 8 + 12 = 30
  // bytes.
  expect(last?.payload).toEqual(payload ?? join(bytes(10), header(known, 5).slice(0, 8), bytes(12)))
})

test.each([
  ['of an unknown message', join(header(unknown, 11), bytes(11))],
  ['with less than follows it', join(header(known, 5), bytes(11))],
])('data may look like a header %s', (_, data) => {
  // Either data is a header of 9 bytes and 11 more: the 20 that `begun` lacks. Taken for a new
  // message, it wouldn't complete the old one.
  const reader = createMessageReader()
  reader.read(begun)
  expect(reader.read(data)?.payload).toEqual(join(bytes(10), data))
})

test.each([
  ['than announced', [begun, bytes(21)]],
  ['than a message can hold', [join(header(known, 1), bytes(2))]],
])('refuses more data %s', (_, chunks) => {
  // The first case reaches 10 + 21 = 31 of 30 bytes. The second fails at its header, as no message
  // is open that it could be data of.
  const reader = createMessageReader()
  expect(() => chunks.map((chunk) => reader.read(chunk))).toThrow(RangeError)
})
