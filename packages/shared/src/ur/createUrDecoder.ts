import { concatBytes } from '@noble/hashes/utils.js'
import { readCbor } from '../cbor/cbor'
import { crc32 } from '../helpers/crc32'
import { readByteWords } from './byteWords'
import { createFragmentChooser } from './createFragmentChooser'
import { mixBytes } from './mixBytes'
import type { Ur } from './Ur'

// Messages in several parts, by BCR-2020-005.

/** No device shows a longer message. A code that claims to be one would keep the phone busy for nothing. */
const mostFragments = 10_000

type Part = {
  type: string
  part: number
  count: number
  length: number
  checksum: number
  bytes: Uint8Array
}

export type UrReception = {
  /** 0 until it is known, and for a message in a single text. */
  partCount: number
  /** The fragments in the part that came last. */
  lastIndexes: number[]
  /** From 0 to 1. */
  progress: number
  isComplete: boolean
  /** Missing until then, and if the parts don't make up the message that they belong to. */
  ur?: Ur
}

function readFields(bytes: Uint8Array): Omit<Part, 'type'> | undefined {
  const fields = readCbor(bytes)
  if (!Array.isArray(fields) || fields.length !== 5) return undefined
  const fragment = fields[4]
  const [part, count, length, checksum] = fields.map((field) =>
    typeof field === 'bigint' ? Number(field) : -1,
  )
  const isPossible =
    fragment instanceof Uint8Array &&
    part > 0 &&
    part < 2 ** 32 &&
    count > 0 &&
    count <= mostFragments &&
    fragment.length === Math.ceil(length / count)
  return isPossible ? { part, count, length, checksum, bytes: fragment } : undefined
}

function readPart({
  type,
  place,
  bytes,
}: {
  type: string
  place: string
  bytes: Uint8Array
}): Part | undefined {
  try {
    const fields = readFields(bytes)
    return fields && place === `${fields.part}-${fields.count}` ? { type, ...fields } : undefined
  } catch {
    return undefined
  }
}

/** Some fragments mixed together: bit n of `members` stands for fragment n. */
type Mix = { members: bigint; bytes: Uint8Array }

const has = ({ members }: Mix, fragment: number): boolean => ((members >> BigInt(fragment)) & 1n) === 1n
const join = (a: Mix, b: Mix): Mix => ({ members: a.members ^ b.members, bytes: mixBytes(a.bytes, b.bytes) })

/** Finds the fragments out of their mixes, as soon as these are enough. */
function createFragments() {
  /** Each under a fragment that none of the others has. */
  const mixes = new Map<number, Mix>()
  return {
    count: () => mixes.size,
    add: (added: Mix): void => {
      const mix = [...mixes].reduce(
        (left, [own, known]) => (has(left, own) ? join(left, known) : left),
        added,
      )
      if (mix.members === 0n) return
      const own = mix.members.toString(2).length - 1
      for (const [other, known] of mixes) if (has(known, own)) mixes.set(other, join(known, mix))
      mixes.set(own, mix)
    },
    read: (): Uint8Array =>
      concatBytes(...[...mixes].toSorted(([a], [b]) => a - b).map(([, { bytes }]) => bytes)),
  }
}

/** Puts a message together from the texts of its codes, in whatever order they come and whichever are missed. */
export function createUrDecoder() {
  let first: Part | undefined
  let choose: ReturnType<typeof createFragmentChooser>
  const fragments = createFragments()
  let reception: UrReception = { partCount: 0, lastIndexes: [], progress: 0, isComplete: false }

  const receivePart = (part: Part): void => {
    first ??= part
    const { type, count, length, checksum } = first
    const isOfSame =
      part.type === type && part.count === count && part.length === length && part.checksum === checksum
    // What belongs to another message would spoil this one.
    if (!isOfSame) return
    choose ??= createFragmentChooser(first)
    const lastIndexes = choose(part.part)
    const members = lastIndexes.reduce((all, fragment) => all | (1n << BigInt(fragment)), 0n)
    fragments.add({ members, bytes: part.bytes })
    const isComplete = fragments.count() === count
    const cbor = isComplete ? fragments.read().slice(0, length) : undefined
    const ur = cbor && crc32(cbor) === checksum ? { type, cbor } : undefined
    reception = { partCount: count, lastIndexes, progress: fragments.count() / count, isComplete, ur }
  }

  return {
    /** What can't be read counts as not seen. */
    receive: (text: string): UrReception => {
      const [, type, place, words = ''] =
        /^ur:([a-z\d-]+)(?:\/(\d+-\d+))?\/([a-z]+)$/.exec(text.trim().toLowerCase()) ?? []
      const bytes = readByteWords(words)
      if (!bytes || reception.isComplete) return reception
      const part = place ? readPart({ type, place, bytes }) : undefined
      if (part) receivePart(part)
      if (!place && !first) {
        reception = { ...reception, progress: 1, isComplete: true, ur: { type, cbor: bytes } }
      }
      return reception
    },
    getReception: () => reception,
  }
}
