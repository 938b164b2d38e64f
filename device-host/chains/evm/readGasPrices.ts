import type { JsonRpcProvider } from 'ethers'
import { readRecentBlocks } from './readRecentBlocks'
import type { RecentBlock } from './readRecentBlocks'

/** Wei per gas. */
export type GasPrice = { most: bigint; tip: bigint }

/** Percent of what is needed: slow, normal, fast. */
const levels = [100n, 125n, 130n]

/** Local nodes take it. */
export const modestPrice = 10n ** 9n

/** Full blocks raise the base fee; this lasts for six of them. */
export const priceWith = ({ baseFee, tip }: Pick<RecentBlock, 'baseFee' | 'tip'>): GasPrice => ({
  tip,
  most: 2n * baseFee + tip,
})

/**
 * The node suggests what the last transactions paid. On a local chain those are the user's own, so that each payment
 * would cost a quarter more than the one before.
 */
const findNeeded = ({ suggested, blocks }: { suggested: bigint; blocks: RecentBlock[] }) => {
  const recent = blocks.slice(-20)
  const hasRoom = recent.length > 0 && recent.every(({ fullness }) => fullness < 0.9)
  return hasRoom && suggested > modestPrice ? modestPrice : suggested
}

/** From slow to fast. A network without a base fee has one price, its tip is all of it. */
export const readGasPrices = async (
  node: JsonRpcProvider,
): Promise<{ baseFee: bigint | undefined; prices: [GasPrice, ...GasPrice[]] }> => {
  const [block, { gasPrice, maxPriorityFeePerGas }, blocks] = await Promise.all([
    node.getBlock('latest'),
    node.getFeeData(),
    readRecentBlocks(node),
  ])
  const baseFee = block?.baseFeePerGas || undefined
  const suggested = (baseFee ? maxPriorityFeePerGas : gasPrice) ?? 0n
  const needed = findNeeded({ suggested, blocks })
  const priceOf = (percent: bigint) => priceWith({ baseFee: baseFee ?? 0n, tip: (needed * percent) / 100n })
  const [slow = 100n, ...faster] = levels
  return { baseFee, prices: [priceOf(slow), ...faster.map(priceOf)] }
}
