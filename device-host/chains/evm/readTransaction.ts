/*
 * Reads one mined transaction with its receipt, block time and all the moves it is known to have
 * made. Moves are joined in a fixed order: the transaction's own coins, coins passed on by
 * contracts, then tokens. Tokens come from the logs, or from the call data if the transaction
 * failed.
 */
import { Interface } from 'ethers'
import type { JsonRpcProvider, TransactionReceipt, TransactionResponse } from 'ethers'
import type { AssetMove } from './readAssetMoves'
import { readAssetMoves } from './readAssetMoves'

export type MinedTransaction = {
  transaction: TransactionResponse
  receipt: TransactionReceipt
  /** Seconds. */
  timestamp?: number
  moves: AssetMove[]
}

type CoinMove = { from: string; to: string; value: string }

/** Coins that contracts sent on the way; some nodes list the transaction's own among them, others can't tell. */
const readInnerCoinMoves = async ({
  node,
  transaction,
}: {
  node: JsonRpcProvider
  transaction: TransactionResponse
}): Promise<AssetMove[]> => {
  // A failure counts as no inner moves, so that a node without this method still gives the rest.
  const found: CoinMove[] = await node.send('ots_getInternalOperations', [transaction.hash]).catch(() => [])
  // What the signer sent is dropped below, because the transaction's own value is already counted
  // as `coinMove`.
  const sender = transaction.from.toLowerCase()
  return found
    .map(({ from, to, value }) => ({
      contract: '',
      from: from.toLowerCase(),
      to: to.toLowerCase(),
      amount: BigInt(value),
    }))
    .filter(({ from, amount }) => from !== sender && amount > 0n)
}

const payment = new Interface(['function transfer(address to, uint256 amount)'])

/** What a payment in tokens would have moved: one that failed logs nothing, and people look for what they sent. */
const readFailedMoves = ({ from, to, data }: TransactionResponse): AssetMove[] => {
  // Ethers gives null for another function and throws on arguments it can't decode; both end as no
  // moves.
  try {
    const args = payment.parseTransaction({ data })?.args
    if (!args || !to) return []
    return [
      {
        contract: to.toLowerCase(),
        from: from.toLowerCase(),
        to: String(args.to).toLowerCase(),
        amount: BigInt(args.amount),
      },
    ]
  } catch {
    return []
  }
}

/** Nothing as long as the transaction isn't in a block. */
export const readTransaction = async ({
  node,
  hash,
}: {
  node: JsonRpcProvider
  hash: string
}): Promise<MinedTransaction | undefined> => {
  const [transaction, receipt] = await Promise.all([
    node.getTransaction(hash),
    node.getTransactionReceipt(hash),
  ])
  if (!transaction || !receipt) return undefined
  // This needs a second round, as the block number is known only from the receipt.
  const [block, innerMoves] = await Promise.all([
    node.getBlock(receipt.blockNumber),
    receipt.status === 1 ? readInnerCoinMoves({ node, transaction }) : [],
  ])
  const { from, to, value, data } = transaction
  // A transaction that creates a contract has no `to`; the receipt names the new contract instead.
  const coinMove = {
    contract: '',
    from: from.toLowerCase(),
    to: (to ?? receipt.contractAddress ?? '').toLowerCase(),
    amount: value,
  }
  // A plain payment of zero coins keeps its move, as its data is "0x". A token call with value 0
  // shows only what its logs or call data tell.
  return {
    transaction,
    receipt,
    timestamp: block?.timestamp,
    moves: [
      ...(value > 0n || data === '0x' ? [coinMove] : []),
      ...innerMoves,
      ...(receipt.status === 0 ? readFailedMoves(transaction) : readAssetMoves(receipt.logs)),
    ],
  }
}
