import { isPlainObject } from '@shared/helpers/isPlainObject'
import { writeAmount } from '@shared/numbers/writeAmount'
import type { ServerFeeEstimate } from '@shared/types/serverFee'
import type { NetworkFeeMeta } from '@shared/types/serverNetwork'
import { readQuantity } from '../../base/numbers/readQuantity'
import type { JsonRpcCall, JsonRPCRequest } from '../../base/nodes/JsonRPCRequest'
import { avoidOwnEcho } from './avoidOwnEcho'
import { readResult } from './readResult'
import { takePercent } from './takePercent'

type FeeLevels = Pick<ServerFeeEstimate, 'isEIP1559' | 'gas' | 'gasEIP1559'>

/** Percent of what the node suggests: slow, normal, fast. */
const levels = [100n, 125n, 130n]

const blockCall = (block: string): JsonRpcCall => ['eth_getBlockByNumber', [block, false]]

/** Blocks of networks without such fees have none, and some nodes leave blocks out. */
const readBaseFee = (block: unknown): bigint =>
  isPlainObject(block) && block.baseFeePerGas
    ? readQuantity({ name: 'baseFeePerGas', value: block.baseFeePerGas })
    : 0n

/** For nodes that suggest no tip: a quarter of the highest base fee of the last three blocks. */
async function estimateTip({ client, block }: { client: JsonRPCRequest; block: unknown }): Promise<bigint> {
  const number = readQuantity({ name: 'block number', value: isPlainObject(block) && block.number })
  const earlier = [number - 1n, number - 2n].filter((value) => value >= 0n)
  const calls = earlier.map((value) => blockCall(`0x${value.toString(16)}`))
  // The latest block alone gives a usable tip, too.
  const blocks = await client.batchCall(calls).catch(() => [])
  const baseFees = [block, ...blocks].map(readBaseFee)
  return takePercent(
    25n,
    baseFees.reduce((highest, baseFee) => (baseFee > highest ? baseFee : highest)),
  )
}

/**
 * The prices of gas from slow to fast, without limits. A network that knows the newer fees gets the older ones while
 * its blocks have no base fee or the node can't tell it: without any level, nothing could be sent.
 */
export async function readFeeLevels({
  client,
  feeMeta: { decimals, isEIP1559FeeEnabled },
}: {
  client: JsonRPCRequest
  feeMeta: NetworkFeeMeta
}): Promise<FeeLevels> {
  const write = (units: bigint) => writeAmount({ units, decimals })
  const [block, suggestedTip, gasPrice] = await client.batchCall([
    blockCall('latest'),
    ['eth_maxPriorityFeePerGas'],
    ['eth_gasPrice'],
  ])
  const baseFee = isEIP1559FeeEnabled ? readBaseFee(block) : 0n
  if (baseFee === 0n) {
    const suggested = readQuantity({ name: 'gas price', value: readResult(gasPrice) })
    const price = await avoidOwnEcho({ client, suggested })
    return { isEIP1559: false, gas: levels.map((level) => ({ gasPrice: write(takePercent(level, price)) })) }
  }
  const tip =
    typeof suggestedTip === 'string'
      ? await avoidOwnEcho({ client, suggested: readQuantity({ name: 'tip', value: suggestedTip }) })
      : await estimateTip({ client, block })
  return {
    isEIP1559: true,
    gasEIP1559: levels.map((level) => {
      const priority = takePercent(level, tip)
      return {
        baseFeePerGas: write(baseFee),
        maxPriorityFeePerGas: write(priority),
        // Full blocks raise the base fee; this lasts for six of them.
        maxFeePerGas: write(2n * baseFee + priority),
      }
    }),
  }
}
