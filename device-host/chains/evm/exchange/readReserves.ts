import type { JsonRpcProvider } from 'ethers'
import { pairInterface } from './interfaces'
import { markets } from './markets'

/** What each pool has of each token, by the pool's address. */
export type Reserves = ReadonlyMap<string, ReadonlyMap<string, bigint>>

const pools = markets.flatMap((market) => market.pools)
const question = pairInterface.encodeFunctionData('getReserves')

/** Asks for all pools in one request. */
export const readReserves = async ({
  node,
  block = 'latest',
}: {
  node: JsonRpcProvider
  block?: number | 'latest'
}): Promise<Reserves> => {
  const answers = await Promise.all(
    pools.map(({ address }) => node.call({ to: address, data: question, blockTag: block })),
  )
  return new Map(
    pools.map(({ address, tokens }, index) => {
      const found = pairInterface.decodeFunctionResult('getReserves', answers[index] ?? '0x')
      // A pair keeps its tokens in the order of their addresses.
      const amounts = tokens.toSorted().map((token, place) => [token, BigInt(found[place])] as const)
      return [address, new Map(amounts)]
    }),
  )
}
