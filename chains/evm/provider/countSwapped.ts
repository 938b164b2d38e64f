/*
 * Tells what a mined swap cost its sender and brought its recipient, by asking a node. It reads
 * the transaction with its receipt and sums the token moves logged there. When the logs show the
 * wanted token reaching the recipient, they settle it; otherwise the recipient's balance after the
 * block is compared with that after the block before.
 */
import { Interface } from 'ethers'
import { UnreadableAnswerError } from '@shared/errors'
import { readFields } from '@shared/helpers/readFields'
import { readQuantity } from '../../base/numbers/readQuantity'
import type { SwapMoves, SwapQuestion } from '../../base/types'
import type { AskNode } from '../payments/findReplacement'
import { ABI } from '../decoder/ABI'
import { readTokenMoves } from './readTokenMoves'

const erc20 = new Interface(ABI.ERC20)

const read = (value: unknown): bigint => readQuantity({ name: 'quantity', value: value ?? '0x0' })

/**
 * What a swap's transaction has taken from its sender and brought the recipient. Coins that contracts pass on, and tokens
 * that log no transfer, are seen in the balance alone: nothing where that can't tell.
 */
export async function countSwapped({
  ask,
  txid,
  fromToken,
  toToken,
  recipient,
}: SwapQuestion & { ask: AskNode }): Promise<SwapMoves | undefined> {
  const [tx = {}, receipt = {}] = await Promise.all(
    ['eth_getTransactionByHash', 'eth_getTransactionReceipt'].map(async (method) =>
      readFields(await ask(method, [txid])),
    ),
  )
  if (!tx.from || !receipt.blockNumber) throw new UnreadableAnswerError('The node has no such transaction')
  const sender = String(tx.from).toLowerCase()
  const receiver = recipient.toLowerCase()
  const logged = readTokenMoves(receipt.logs)
  const sum = (token: string, isMeant: (move: (typeof logged)[number]) => boolean): bigint =>
    logged
      .filter((move) => move.token === token.toLowerCase() && isMeant(move))
      .reduce((total, { amount }) => total + BigInt(amount), 0n)
  const value = read(tx.value)
  // Without a token to pay with, the coins sent along are the price; the gas fee isn't part of it.
  const paid = fromToken ? sum(fromToken, ({ from }) => from === sender) : value
  const arrived = toToken ? sum(toToken, ({ to }) => to === receiver) : 0n
  if (arrived > 0n) return { paid, received: arrived }

  const block = read(receipt.blockNumber)
  const fetchChange = async (method: string, params: unknown[]): Promise<bigint> => {
    // A balance or count at a block number is the one after that block: for block 16, 0xf gives
    // what was there before it and 0x10 what came out of it.
    const ends = [block - 1n, block].map((number) => ask(method, [...params, `0x${number.toString(16)}`]))
    const [before = 0n, after = 0n] = (await Promise.all(ends)).map(read)
    return after - before
  }
  const sent = await fetchChange('eth_getTransactionCount', [sender])
  // A mined transaction raises its sender's count, so without a rise the balances from this node
  // can't be compared yet.
  if (sent === 0n) throw new UnreadableAnswerError('The node is behind')
  if (toToken) {
    const data = erc20.encodeFunctionData('balanceOf', [recipient])
    const gained = await fetchChange('eth_call', [{ to: toToken, data }])
    return { paid, received: gained > 0n ? gained : 0n }
  }
  const isSender = sender === receiver
  // What else it has paid in this block would be taken for a part of the swap.
  if (isSender && sent > 1n) return undefined
  const fee = read(receipt.gasUsed) * read(receipt.effectiveGasPrice ?? tx.gasPrice) + read(receipt.l1Fee)
  // A sender who also receives has paid fee and value from this same balance. With 100 before, 104
  // after, a fee of 1 and a value of 5, the change of 4 becomes 10 gained.
  const gained = (await fetchChange('eth_getBalance', [recipient])) + (isSender ? fee + value : 0n)
  return { paid, received: gained > 0n ? gained : 0n }
}
