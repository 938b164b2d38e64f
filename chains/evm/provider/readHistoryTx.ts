import { EOnChainHistoryTxStatus } from '@shared/endpoints/serverEnums'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { writeAmount } from '@shared/numbers/writeAmount'
import type { TokenRecord } from '@shared/types/serverToken'
import type { NodeHistoryTx } from '../../base/customRpc/ProviderBasic'
import { readQuantity } from '../../base/numbers/readQuantity'
import type { JsonRPCRequest } from '../../base/nodes/JsonRPCRequest'
import { readRecipient } from '../decoder/readRecipient'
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

/** A transaction in a block, as the account or else its sender sees it. Coins that contracts pass on aren't told. */
export async function readHistoryTx({
  client,
  txid,
  accountAddress,
  nativeToken,
}: {
  client: JsonRPCRequest
  txid: string
  /** In lower case. */
  accountAddress?: string
  nativeToken: TokenRecord
}): Promise<NodeHistoryTx | undefined> {
  const answers = await client.batchCall([
    ['eth_getTransactionByHash', [txid]],
    ['eth_getTransactionReceipt', [txid]],
  ])
  const [transaction, receipt] = answers.map(readResult)
  if (!isPlainObject(transaction) || !isPlainObject(receipt)) return undefined

  const { networkId, decimals, address: token } = nativeToken
  const read = (name: string, quantity: unknown) => readQuantity({ name, value: quantity ?? '0x0' })
  const write = (units: bigint) => writeAmount({ units, decimals })
  const from = addressOf(transaction.from)
  const called = addressOf(transaction.to)
  const owner = accountAddress || from
  const value = read('value', transaction.value)
  const gasPrice = read('gas price', receipt.effectiveGasPrice ?? transaction.gasPrice)
  // A call that moves no coins is no transfer.
  const isTransfer = value > 0n || transaction.input === '0x'
  const coinMove = { label: 'Transfer', key: token, token, from, to: called, amount: value.toString() }
  const tokenMoves = readTokenMoves(receipt.logs)
  const transfers = [...(isTransfer ? [coinMove] : []), ...tokenMoves]
  const hasPaid = tokenMoves.some((move) => move.token === called)
  return {
    networkId,
    tx: txid,
    key: [networkId, owner, txid].join('_'),
    status: receipt.status === '0x0' ? EOnChainHistoryTxStatus.Failed : EOnChainHistoryTxStatus.Success,
    from,
    to: (hasPaid && readRecipient(String(transaction.input))) || called,
    sends: transfers.filter((transfer) => transfer.from === owner),
    receives: transfers.filter((transfer) => transfer.to === owner),
    block: Number(read('block', receipt.blockNumber)),
    nonce: Number(read('nonce', transaction.nonce)),
    value: write(value),
    gasFee: write(gasPrice * read('gas used', receipt.gasUsed) + readAddedFee(receipt.l1Fee)),
    gasFeeFiatValue: '0',
    riskLevel: 0,
  }
}
