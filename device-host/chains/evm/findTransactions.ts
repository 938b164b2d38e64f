import type { JsonRpcProvider } from 'ethers'
import type { EvmNetwork } from './createEvmNetwork'
import { topicsOfAddress } from './assetTopics'

type TransactionPlace = { hash: string; block: number; index: number }

const findInLogs = async ({
  node,
  address,
  contract,
}: {
  node: JsonRpcProvider
  address: string
  contract?: string
}): Promise<TransactionPlace[]> => {
  const found = await Promise.all(
    topicsOfAddress(address).map((topics) =>
      node.getLogs({ fromBlock: 0, toBlock: 'latest', address: contract, topics }),
    ),
  )
  return found.flat().map((log) => ({
    hash: log.transactionHash,
    block: log.blockNumber,
    index: log.transactionIndex,
  }))
}

type IndexPage = {
  txs: {
    hash: string
    from: string
    to?: string | null
    value: string
    input: string
    blockNumber: string
    transactionIndex: string
  }[]
  lastPage: boolean
}

/** The node's own index of transactions by address. It has the newest first. */
export const readIndexPage = async ({
  node,
  address,
  size,
}: {
  node: JsonRpcProvider
  address: string
  size: number
}): Promise<IndexPage> => node.send('ots_searchTransactionsBefore', [address, 0, size])

/**
 * The newest transactions in which the address has a part. The node's index knows who took part in the calls;
 * who was only sent tokens is told by the logs alone.
 */
export const findTransactions = async ({
  network: { node },
  address,
  tokenAddress,
  limit,
}: {
  network: EvmNetwork
  address: string
  /** Only those that may move this token; empty for the native coin. */
  tokenAddress?: string
  limit: number
}): Promise<{ places: TransactionPlace[]; hasMore: boolean }> => {
  const [indexed, logged] = await Promise.all([
    tokenAddress ? { txs: [], lastPage: true } : readIndexPage({ node, address, size: limit }),
    tokenAddress === '' ? [] : findInLogs({ node, address, contract: tokenAddress }),
  ])
  const places = new Map(logged.map((place) => [place.hash, place]))
  for (const { hash, blockNumber, transactionIndex } of indexed.txs) {
    places.set(hash, { hash, block: Number(blockNumber), index: Number(transactionIndex) })
  }
  const newestFirst = [...places.values()].sort((a, b) => b.block - a.block || b.index - a.index)
  return { places: newestFirst.slice(0, limit), hasMore: newestFirst.length > limit || !indexed.lastPage }
}
