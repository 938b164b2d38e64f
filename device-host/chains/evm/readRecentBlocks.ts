import type { JsonRpcProvider } from 'ethers'
import { readFields } from '../../readFields'

export type RecentBlock = {
  /** The part that is filled, from 0 to 1. */
  fullness: number
  /** Wei per gas. */
  baseFee: bigint
  /** Wei per gas that half of its transactions paid on top. */
  tip: bigint
}

const blocksLookedAt = 100

const readList = (value: unknown): unknown[] => (Array.isArray(value) ? value : [])

/** From old to new. None from nodes that keep no such history. */
export const readRecentBlocks = async (node: JsonRpcProvider): Promise<RecentBlock[]> => {
  const count = `0x${blocksLookedAt.toString(16)}`
  const answer: unknown = await node.send('eth_feeHistory', [count, 'latest', [50]]).catch(() => ({}))
  const { gasUsedRatio, baseFeePerGas, reward } = readFields(answer)
  const [baseFees, tips] = [readList(baseFeePerGas), readList(reward)]
  return readList(gasUsedRatio).map((fullness, index) => ({
    fullness: Number(fullness),
    baseFee: BigInt(String(baseFees[index] ?? 0)),
    tip: BigInt(String(readList(tips[index])[0] ?? 0)),
  }))
}
