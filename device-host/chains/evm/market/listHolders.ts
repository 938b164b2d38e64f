import { id } from 'ethers'
import type { JsonRpcProvider } from 'ethers'
import { readBalance } from '../exchange/readBalance'

const transfer = id('Transfer(address,address,uint256)')
/** Wrapped coins come into being without a transfer. */
const deposit = id('Deposit(address,uint256)')

export type Holder = { address: string; amount: bigint }

/** Who has got some and still has it. The one with the most comes first. */
export const listHolders = async ({
  node,
  token,
}: {
  node: JsonRpcProvider
  token: string
}): Promise<Holder[]> => {
  const logs: { topics: string[] }[] = await node.send('eth_getLogs', [
    { fromBlock: '0x0', toBlock: 'latest', address: token, topics: [[transfer, deposit]] },
  ])
  const receivers = logs.flatMap(({ topics }) => topics.at(topics[0] === transfer ? 2 : 1) ?? [])
  const holders = await Promise.all(
    [...new Set(receivers)].map(async (receiver) => {
      const address = `0x${receiver.slice(-40)}`
      return { address, amount: await readBalance({ node, token, owner: address }) }
    }),
  )
  return holders
    .filter(({ amount }) => amount > 0n)
    .toSorted((a, b) => (a.amount < b.amount ? 1 : a.amount > b.amount ? -1 : 0))
}
