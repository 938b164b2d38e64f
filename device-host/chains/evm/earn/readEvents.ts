import type { Interface, JsonRpcProvider, Result } from 'ethers'

export type EarnEvent = {
  name: string
  args: Result
  txId: string
  /** In seconds. */
  time: number
  /** Later events have a higher one, also in the same second. */
  place: number
}

type Log = {
  topics: string[]
  data: string
  blockTimestamp: string
  transactionHash: string
  blockNumber: string
  logIndex: string
}

/** The oldest first. */
export const readEvents = async ({
  node,
  contract,
  events,
  names,
  topics = [],
}: {
  node: JsonRpcProvider
  contract: string
  events: Interface
  names: string[]
  /** What they have to be about, by place. */
  topics?: (string | null)[]
}): Promise<EarnEvent[]> => {
  const signatures = names.map((name) => events.getEvent(name)?.topicHash ?? '')
  const logs: Log[] = await node.send('eth_getLogs', [
    { fromBlock: 'earliest', toBlock: 'latest', address: contract, topics: [signatures, ...topics] },
  ])
  return logs.flatMap((log) => {
    const event = events.parseLog(log)
    if (!event) return []
    const { name, args } = event
    const place = Number(log.blockNumber) * 100_000 + Number(log.logIndex)
    return [{ name, args, txId: log.transactionHash, time: Number(log.blockTimestamp), place }]
  })
}
