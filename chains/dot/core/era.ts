import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { hexHelpers } from '@shared/helpers/hexHelpers'

// The mortality of extrinsics, by the Polkadot Protocol Specification.

/** In blocks, a power of two: how long a payment can wait for its block. */
const PERIOD = 64

/** Two bytes: the period's logarithm less one, and where in such a period the first block lies. */
export function writeEra(firstBlock: number): string {
  const code = Math.log2(PERIOD) - 1 + ((firstBlock % PERIOD) << 4)
  return hexHelpers.hexlify(Uint8Array.of(code & 0xff, code >> 8))
}

/** The last block that takes a transaction. Nothing for one that doesn't run out. */
export function readLastBlock({
  era,
  blockNumber,
}: {
  era: string
  blockNumber: string
}): number | undefined {
  const [low = 0, high] = bytesHelpers.hexToBytes(era)
  if (high === undefined) return undefined
  const code = low + high * 256
  const period = 2 << (code % 16)
  const phase = (code >> 4) * Math.max(period >> 12, 1)
  const block = Number(blockNumber)
  return Math.floor((Math.max(block, phase) - phase) / period) * period + phase + period - 1
}
