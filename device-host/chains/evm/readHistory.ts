/*
 * Collects an account's newest transactions in steps: find their places, read each one by its
 * hash, describe them together, and narrow them to one token if asked.
 */
import type { ChainAccount, ChainHistory } from '../LocalChain'
import type { EvmNetwork } from './createEvmNetwork'
import { describeTransactions } from './describeTransactions'
import { findTransactions } from './findTransactions'
import { parseAddress } from './parseAddress'
import { readTransaction } from './readTransaction'

/** The newest transactions of one account. */
export const readHistory = async ({
  network,
  account,
  tokenAddress: wantedToken,
  limit,
}: {
  network: EvmNetwork
  account: ChainAccount
  tokenAddress?: string
  limit: number
}): Promise<ChainHistory> => {
  // `&&` hands an empty text on unparsed, and it still filters below, where only undefined lifts
  // the filter.
  const tokenAddress = wantedToken && parseAddress(wantedToken)
  const { address } = account
  const { places, hasMore } = await findTransactions({ network, address, tokenAddress, limit })
  const found = await Promise.all(places.map(({ hash }) => readTransaction({ node: network.node, hash })))
  // Hashes for which the node lacks the transaction or its receipt drop out here.
  const mined = found.filter((transaction) => transaction !== undefined)
  const { data, tokens, nfts } = await describeTransactions({ network, account, mined })
  const isAboutToken = ({ token }: { token: string }) => token === tokenAddress
  const wanted =
    tokenAddress === undefined
      ? data
      : data.filter(({ sends, receives, tokenApprove }) =>
          [...sends, ...receives, ...(tokenApprove ? [tokenApprove] : [])].some(isAboutToken),
        )
  // `hasMore` is about the page found before filtering, so even an empty list can have more after
  // it.
  return { data: wanted, tokens, nfts, hasMore }
}
