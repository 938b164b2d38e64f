/*
 * Finds a transaction by its hash and describes it as one account sees it, adding its
 * confirmations and shortened call data. When no mined transaction is found, or the description
 * yields no item, the answer is a bare pending entry.
 */
import { EOnChainHistoryTxStatus } from '@shared/endpoints/serverEnums'
import type { Call } from '../Call'
import { describeTransactions } from '../chain/describeTransactions'
import { parseAddress } from '../chain/parseAddress'
import { readTransaction } from '../chain/readTransaction'
import { readHex, readNetwork, readOwner } from '../readInput'

/**
 * Counted in characters of the hex string, its `0x` included, not in bytes.
 */
const shownData = 500

export const fetchHistoryDetail: Call<'fetchHistoryDetail'> = async (context) => {
  const { input } = context
  const network = readNetwork(context)
  const txid = readHex(input, 'txid')
  const [mined, newestBlock] = await Promise.all([
    readTransaction({ node: network.node, hash: txid }),
    network.node.getBlockNumber(),
  ])
  const pending = { data: { tx: txid, status: EOnChainHistoryTxStatus.Pending } }
  if (!mined) return pending

  const { transaction, receipt } = mined
  // Without a valid account, the sender's view is taken.
  const address = parseAddress(input.accountAddress) ?? transaction.from.toLowerCase()
  const { data, tokens, nfts } = await describeTransactions({
    network,
    address,
    owner: readOwner(input, address),
    mined: [mined],
  })
  const [item] = data
  if (!item) return pending
  const callData = transaction.data
  // The block holding the transaction counts as the first confirmation: mined in 100 with 102 the
  // newest gives 3.
  return {
    data: {
      ...item,
      confirmations: newestBlock - receipt.blockNumber + 1,
      slicedData: callData.length > shownData ? `${callData.slice(0, shownData)}...` : callData,
    },
    tokens,
    nfts,
  }
}
