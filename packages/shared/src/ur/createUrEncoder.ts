import { writeCbor } from '../cbor/cbor'
import { crc32 } from '../helpers/crc32'
import { createFragmentChooser } from './createFragmentChooser'
import { mixBytes } from './mixBytes'
import { writeUr, type Ur } from './Ur'

// Messages in several parts, by BCR-2020-005.

type Limits = {
  /** In bytes. */
  maxFragmentLength: number
  /** The first part is the one behind it. */
  firstSeqNum: number
}

/**
 * Cuts a message into parts for codes that are shown one after the other. There is no last one, and the receiver needs
 * none in particular: a few more than the message has fragments will do.
 */
export function createUrEncoder({ ur, maxFragmentLength, firstSeqNum }: Limits & { ur: Ur }) {
  const { type, cbor } = ur
  const count = Math.ceil(cbor.length / maxFragmentLength)
  const length = Math.ceil(cbor.length / count)
  const checksum = crc32(cbor)
  const choose = createFragmentChooser({ count, checksum })
  let part = firstSeqNum

  const mixFragments = (): Uint8Array =>
    choose(part)
      .map((at) => cbor.subarray(at * length, (at + 1) * length))
      .reduce(mixBytes, new Uint8Array(length))

  return {
    nextPart: (): string => {
      if (count <= 1) return writeUr(ur)
      part += 1
      const head = [part, count, cbor.length, checksum].map(BigInt)
      return writeUr({ type: `${type}/${part}-${count}`, cbor: writeCbor([...head, mixFragments()]) })
    },
  }
}

/** What an animated code takes. */
export const animateUr = (ur: Ur) => ({
  createEncoder: (limits: Limits) => createUrEncoder({ ur, ...limits }),
})
