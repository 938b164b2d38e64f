/*
 * Reads witnesses back from bytes into base64 texts, moving one shared place forward with each
 * read, so the order of reads is the order of the bytes.
 */
import { base64 } from '@scure/base'
import type { NeoWitness } from './NeoTransaction'

/** What stands behind the signed part of a transaction, as `writeSignedTx` writes it. */
export function readWitnesses(bytes: Uint8Array): NeoWitness[] {
  let place = 0
  const readNumber = (size: number) => {
    place += size
    // The lowest byte comes first: 01 02 is 1 + 2 * 256 = 513.
    return bytes.slice(place - size, place).reduceRight((sum, byte) => sum * 256 + byte, 0)
  }
  const readLength = () => {
    const first = readNumber(1)
    // fd 00 01 is a length of 256.
    return first < 0xfd ? first : readNumber(first === 0xfd ? 2 : 4)
  }
  const readText = () => {
    const length = readLength()
    place += length
    return base64.encode(bytes.slice(place - length, place))
  }
  return Array.from({ length: readLength() }, () => ({ invocation: readText(), verification: readText() }))
}
