/*
 * Searches the logs of the whole chain for tokens that reached an address, and names their
 * contracts.
 */
import type { EvmNetwork } from './createEvmNetwork'
import { topicsOfReceivedTokens } from './assetTopics'
import { isOfNft } from './parseAssetEvent'

/** Contracts from which the address has received something. */
export const findReceivedContracts = async ({
  network: { node },
  address,
}: {
  network: EvmNetwork
  address: string
}): Promise<string[]> => {
  const found = await Promise.all(
    topicsOfReceivedTokens(address).map((topics) =>
      node.getLogs({ fromBlock: 0, toBlock: 'latest', topics }),
    ),
  )
  const logs = found.flat().filter((log) => !isOfNft(log))
  // Lowercase comes before the set, so that two spellings of one address count once.
  return [...new Set(logs.map((log) => log.address.toLowerCase()))]
}
