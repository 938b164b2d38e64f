/*
 * Turns a mined transaction and its receipt into a history entry, seen from one account. Moves are
 * gathered from the coins sent along and from the logs, but a log counts only for known tokens or
 * for a payment that the call data itself names. For a successful contract call by the account,
 * the changes that the caller's function reports are added. The gathered moves are then split into
 * what the account sent and what it received.
 */
import { EOnChainHistoryTxStatus } from '@shared/endpoints/serverEnums'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { writeAmount } from '@shared/numbers/writeAmount'
import type { OnChainHistoryTransfer } from '@shared/types/onChainHistory'
import type { TokenRecord } from '@shared/types/serverToken'
import type { NodeHistoryTx } from '../../base/customRpc/ProviderBasic'
import { readQuantity } from '../../base/numbers/readQuantity'
import type { JsonRPCRequest } from '../../base/nodes/JsonRPCRequest'
import { readRecipient } from '../decoder/readRecipient'
import type { CalledContracts } from './readBalanceChanges'
import { readResult } from './readResult'
import { readTokenMoves } from './readTokenMoves'

const addressOf = (value: unknown): string => (typeof value === 'string' ? value.toLowerCase() : '')

/** What was paid to the chain below a rollup. If nonsense threw here, the payment would stay pending. */
const readAddedFee = (quantity: unknown): bigint => {
  try {
    return readQuantity({ name: 'added fee', value: quantity ?? '0x0' })
  } catch {
    return 0n
  }
}

/** A transaction in a block, as the account or else its sender sees it. */
export async function readHistoryTx({
  client,
  txid,
  accountAddress,
  nativeToken,
  isKnownToken,
  readChanges,
}: {
  client: JsonRPCRequest
  txid: string
  /** In lower case. */
  accountAddress?: string
  nativeToken: TokenRecord
  /** Any contract can log a move: only what these say is believed. */
  isKnownToken: (contract: string) => boolean
  /** As `readBalanceChanges` does it. */
  readChanges: (query: CalledContracts) => Promise<Iterable<[contract: string, units: bigint]>>
}): Promise<NodeHistoryTx | undefined> {
  const answers = await client.batchCall([
    ['eth_getTransactionByHash', [txid]],
    ['eth_getTransactionReceipt', [txid]],
  ])
  const [transaction, receipt] = answers.map(readResult)
  // A pending transaction has no receipt yet, so it gives no entry until it is in a block.
  if (!isPlainObject(transaction) || !isPlainObject(receipt)) return undefined

  const { networkId, decimals, address: token } = nativeToken
  const read = (name: string, quantity: unknown) => readQuantity({ name, value: quantity ?? '0x0' })
  const write = (units: bigint) => writeAmount({ units, decimals })
  const from = addressOf(transaction.from)
  const called = addressOf(transaction.to)
  const owner = accountAddress || from
  const value = read('value', transaction.value)
  const gasPrice = read('gas price', receipt.effectiveGasPrice ?? transaction.gasPrice)
  // With a gas price of 2, 21000 gas used and 500 added, the fee is 42500.
  const fee = gasPrice * read('gas used', receipt.gasUsed) + readAddedFee(receipt.l1Fee)
  const block = read('block', receipt.blockNumber)
  const nonce = read('nonce', transaction.nonce)
  const hasFailed = receipt.status === '0x0'
  // A call that moves no coins is no transfer.
  const isTransfer = value > 0n || transaction.input === '0x'
  const coinMove = { label: 'Transfer', key: token, token, from, to: called, amount: value.toString() }
  const tokenMoves = readTokenMoves(receipt.logs)
  const payee = readRecipient(String(transaction.input))
  // The payee in the call data counts only if the called contract has logged a move, too.
  const hasPaid = payee !== undefined && tokenMoves.some((move) => move.token === called)

  const isBelieved = (move: OnChainHistoryTransfer) =>
    isKnownToken(move.token) || (hasPaid && move.token === called)
  // Only moves that name the owner matter here: their contracts are passed on to be checked, their
  // logged amounts are not.
  const doubted = tokenMoves.filter((move) => !isBelieved(move) && [move.from, move.to].includes(owner))
  // Fee and value were paid by the sender, so they can explain a change of balance only where the
  // owner is that sender.
  const isCall = from === owner && !hasFailed && transaction.input !== '0x' && !payee
  const changes = isCall
    ? await readChanges({
        accountAddress: owner,
        call: { txid, block, nonce, value, fee },
        contracts: [...new Set(doubted.map((move) => move.token))],
      })
    : []
  // Changes become transfers between the owner and the called contract: -30 units turn into 30
  // sent by the owner, 30 units into 30 received. An empty contract keeps the coin's own key and
  // token.
  const transfers = [
    ...(isTransfer ? [coinMove] : []),
    ...tokenMoves.filter(isBelieved),
    ...[...changes].map(([contract, units]) => ({
      ...coinMove,
      ...(contract && { key: contract, token: contract }),
      ...(units > 0n && { from: called, to: owner }),
      amount: String(units).replace('-', ''),
    })),
  ]
  // A move from the owner to itself lands in both sends and receives, and one between others in
  // neither.
  return {
    networkId,
    tx: txid,
    key: [networkId, owner, txid].join('_'),
    status: hasFailed ? EOnChainHistoryTxStatus.Failed : EOnChainHistoryTxStatus.Success,
    from,
    to: hasPaid ? payee : called,
    sends: transfers.filter((transfer) => transfer.from === owner),
    receives: transfers.filter((transfer) => transfer.to === owner),
    isPayment: isTransfer || hasPaid,
    block: Number(block),
    nonce: Number(nonce),
    value: write(value),
    gasFee: write(fee),
    gasFeeFiatValue: '0',
    riskLevel: 0,
  }
}
