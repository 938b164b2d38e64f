import { zeroPadValue } from 'ethers'
import type { JsonRpcProvider } from 'ethers'
import { settlementInterface } from '../interfaces'
import { places } from '../places'

export type Traded = { sold: bigint; bought: bigint }

/** What became of the owner's orders, by their ids: only the chain knows, and it may be older than what is stored. */
export const readTrades = async ({
  node,
  owner,
}: {
  node: JsonRpcProvider
  owner: string
}): Promise<ReadonlyMap<string, Traded>> => {
  const topics = [settlementInterface.getEvent('Trade')?.topicHash ?? '', zeroPadValue(owner, 32)]
  const logs = await node.getLogs({ address: places.settlement, topics, fromBlock: 0 })
  const trades = new Map<string, Traded>()
  for (const log of logs) {
    const { orderUid, sellAmount, buyAmount } = settlementInterface.decodeEventLog(
      'Trade',
      log.data,
      log.topics,
    )
    const { sold, bought } = trades.get(orderUid) ?? { sold: 0n, bought: 0n }
    trades.set(orderUid, { sold: sold + BigInt(sellAmount), bought: bought + BigInt(buyAmount) })
  }
  return trades
}
