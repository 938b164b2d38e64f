import type { JsonRpcProvider } from 'ethers'

/** Wei per gas. */
export type GasPrice = { most: bigint; tip: bigint }

/** Percent of what the node suggests: slow, normal, fast. */
const levels = [100n, 125n, 130n]

/** From slow to fast. A network without a base fee has one price, its tip is all of it. */
export const readGasPrices = async (
  node: JsonRpcProvider,
): Promise<{ baseFee: bigint | undefined; prices: [GasPrice, ...GasPrice[]] }> => {
  const [block, { gasPrice, maxPriorityFeePerGas }] = await Promise.all([
    node.getBlock('latest'),
    node.getFeeData(),
  ])
  const baseFee = block?.baseFeePerGas || undefined
  const suggested = (baseFee ? maxPriorityFeePerGas : gasPrice) ?? 0n
  const priceOf = (percent: bigint): GasPrice => {
    const tip = (suggested * percent) / 100n
    // Blocks that are full raise the base fee; this lasts for six of them.
    return { tip, most: 2n * (baseFee ?? 0n) + tip }
  }
  const [slow = 100n, ...faster] = levels
  return { baseFee, prices: [priceOf(slow), ...faster.map(priceOf)] }
}
