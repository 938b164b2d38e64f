import { createHash } from 'node:crypto'
import { blockhash, getBase58Decoder } from '@solana/kit'

const blockMs = 400
/** A minute's worth of blocks: older ones no longer let a transaction in. */
const lifetime = 150

export type Origin = {
  /** In milliseconds. */
  firstBlockAt: number
  /** 32 bytes. */
  seed: Uint8Array
}

/** Height and blockhashes follow from the time, so they go on while nothing runs. */
export const createBlocks = ({ firstBlockAt, seed }: Origin) => {
  const getHeight = () => Math.floor((Date.now() - firstBlockAt) / blockMs)
  const hashAt = (height: number) =>
    blockhash(getBase58Decoder().decode(createHash('sha256').update(seed).update(String(height)).digest()))
  return {
    getHeight,
    getLatest: () => {
      const height = getHeight()
      return { blockhash: hashAt(height), lastValidBlockHeight: height + lifetime }
    },
    isRecent: (candidate: string) => {
      const height = getHeight()
      return Array.from({ length: lifetime + 1 }, (_, age) => height - age).some(
        (recent) => hashAt(recent) === candidate,
      )
    },
  }
}

/** The same chain, as if it were that many blocks further. */
export const skipBlocks = ({ firstBlockAt, seed }: Origin, count: number): Origin => ({
  firstBlockAt: firstBlockAt - count * blockMs,
  seed,
})
