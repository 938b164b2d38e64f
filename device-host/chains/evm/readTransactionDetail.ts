/*
 * Describes one transaction in full, from the same reader and describer that the history uses, and
 * adds confirmations and the call data. The newest block number is read alongside the transaction,
 * as confirmations are counted from it.
 */
import { isHexString } from 'ethers'
import { EOnChainHistoryTxStatus } from '@shared/endpoints/serverEnums'
import type { OnChainHistoryTxDetail } from '@shared/types/onChainHistory'
import { ServerError } from '../../services/ServerError'
import type { ChainAccount } from '../LocalChain'
import type { EvmNetwork } from './createEvmNetwork'
import { describeTransactions } from './describeTransactions'
import { readTransaction } from './readTransaction'

/**
 * Counted in characters of the hexadecimal text with its "0x", so 249 bytes are shown before the
 * dots.
 */
const shownData = 500

/** As the account sees it, or else who signed it. */
export const readTransactionDetail = async ({
  network,
  txid,
  account,
}: {
  network: EvmNetwork
  txid: string
  account?: ChainAccount
}): Promise<OnChainHistoryTxDetail> => {
  if (!isHexString(txid)) throw new ServerError({ code: 400, message: 'txid must be hexadecimal' })
  const [mined, newestBlock] = await Promise.all([
    readTransaction({ node: network.node, hash: txid }),
    network.node.getBlockNumber(),
  ])
  // Also the answer for a hash the node has never seen, since readTransaction gives undefined for
  // both.
  const pending = { data: { tx: txid, status: EOnChainHistoryTxStatus.Pending } }
  if (!mined) return pending

  const { transaction, receipt } = mined
  const { data, tokens, nfts } = await describeTransactions({
    network,
    account: account ?? { address: transaction.from.toLowerCase() },
    mined: [mined],
  })
  const [item] = data
  if (!item) return pending
  const callData = transaction.data
  // The block of the transaction counts as the first confirmation: newest 120 and mined in 118
  // gives 3.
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
