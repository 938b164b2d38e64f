import { EAddressEncodings } from '@shared/enums/addressEncodings'
import { KelvraLocalError } from '@shared/errors'

// Screens go by this, too, so that it needs no library.
// In weight units (BIP-141): a byte counts four, one of a witness counts one.

/** What is spent, and the sequence number. */
const INPUT = 4 * 40
/** Each with its length: a signature, which has 72 bytes at most, and a key. */
const SIGNATURE_AND_KEY = 1 + 72 + 1 + 33

const inputWeights: Partial<Record<EAddressEncodings, number>> = {
  [EAddressEncodings.P2PKH]: INPUT + 4 * (1 + SIGNATURE_AND_KEY),
  [EAddressEncodings.P2SH_P2WPKH]: INPUT + 4 * (1 + 23) + 1 + SIGNATURE_AND_KEY,
  [EAddressEncodings.P2WPKH]: INPUT + 4 + 1 + SIGNATURE_AND_KEY,
  [EAddressEncodings.P2TR]: INPUT + 4 + 1 + 1 + 64,
}

const getCountLength = (count: number) => (count < 253 ? 1 : 3)

/**
 * A transaction's size in virtual bytes once it is signed. It may turn out some bytes smaller, as signatures differ in
 * length, but never larger. Choosing coins and showing a fee both go by this.
 */
export function getTxSize({
  inputCounts,
  outputScripts,
}: {
  /** How many coins of each kind are spent. */
  inputCounts: Partial<Record<EAddressEncodings, number>>
  outputScripts: readonly { length: number }[]
}): number {
  let weight = 4 * (8 + getCountLength(outputScripts.length))
  for (const { length } of outputScripts) weight += 4 * (8 + getCountLength(length) + length)
  let inputCount = 0
  for (const [encoding, count] of Object.entries(inputCounts)) {
    const inputWeight = inputWeights[encoding as EAddressEncodings]
    if (!inputWeight) throw new KelvraLocalError(`Coins of this kind can't be spent: ${encoding}`)
    weight += count * inputWeight
    inputCount += count
  }
  weight += 4 * getCountLength(inputCount)
  const { [EAddressEncodings.P2PKH]: legacyCount = 0 } = inputCounts
  // Beside inputs with a witness, the others have an empty one.
  if (legacyCount < inputCount) weight += 2 + legacyCount
  return Math.ceil(weight / 4)
}
