/*
 * Finds the places of an address's newest transactions, reads them from the node all at once,
 * drops those that came back undefined and has the rest described together. A token address
 * narrows the list once more at the end.
 */
import type { OnChainHistoryList } from '@shared/types/onChainHistory'
import type { ServedNetwork } from '../createServedNetwork'
import { describeTransactions } from './describeTransactions'
import { findTransactions } from './findTransactions'
import { readTransaction } from './readTransaction'

/** The newest transactions of one address. */
export const readHistory = async ({
  network,
  address,
  owner,
  tokenAddress,
  limit,
}: {
  network: ServedNetwork
  address: string
  owner?: string
  tokenAddress?: string
  limit: number
}): Promise<Omit<OnChainHistoryList, 'addressMap'>> => {
  const { places, hasMore } = await findTransactions({ network, address, tokenAddress, limit })
  const found = await Promise.all(places.map(({ hash }) => readTransaction({ node: network.node, hash })))
  const mined = found.filter((transaction) => transaction !== undefined)
  const { data, tokens, nfts } = await describeTransactions({ network, address, owner, mined })
  // Compared as exact text, so both sides must be written in the same case.
  const isAboutToken = ({ token }: { token: string }) => token === tokenAddress
  // Only undefined lets everything through; an empty string still filters, for entries whose token
  // is empty.
  const wanted =
    tokenAddress === undefined
      ? data
      : data.filter(({ sends, receives, tokenApprove }) =>
          [...sends, ...receives, ...(tokenApprove ? [tokenApprove] : [])].some(isAboutToken),
        )
  // `hasMore` comes from the search, so it can be true even when the filter left `data` empty.
  return { data: wanted, tokens, nfts, hasMore }
}
