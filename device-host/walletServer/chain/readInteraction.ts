import type { JsonRpcProvider } from 'ethers'
import { EServerInteractedStatus } from '@shared/endpoints/serverEnums'
import { topicsOfTransfers } from './assetTopics'
import { readIndexPage } from './findTransactions'

const searched = 1000

/** Whether `from` has sent coins or tokens to `to`; unknown when its history is too long or the node keeps none. */
export const readInteraction = async ({
  node,
  from,
  to,
}: {
  node: JsonRpcProvider
  from: string
  to: string
}): Promise<EServerInteractedStatus> => {
  const [page, logs] = await Promise.all([
    readIndexPage({ node, address: from, size: searched }).catch(() => undefined),
    node.getLogs({ fromBlock: 0, toBlock: 'latest', topics: topicsOfTransfers({ from, to }) }),
  ])
  const hasSent = page?.txs.some((tx) => tx.from.toLowerCase() === from && tx.to?.toLowerCase() === to)
  if (hasSent || logs.length > 0) return EServerInteractedStatus.TRUE
  return page?.lastPage ? EServerInteractedStatus.FALSE : EServerInteractedStatus.UNKNOWN
}
