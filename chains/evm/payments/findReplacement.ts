/*
 * Finds the block in which an account's nonce was used up, then the transaction in it. The count
 * of transactions only grows with the blocks, so the search can first step back in doubling
 * strides and then halve the gap.
 */
import { isPlainObject } from '@shared/helpers/isPlainObject'
import type { EvmEncodedTx } from '@shared/types/evmEncodedTx'
import type { TxObstacle } from '../../base/types'
import { readQuantity } from '../../base/numbers/readQuantity'

/** One question to a node of the network. */
export type AskNode = (method: string, params: unknown[]) => Promise<unknown>

const toHex = (number: bigint) => `0x${number.toString(16)}`
const lower = (text: unknown) => (typeof text === 'string' ? text.toLowerCase() : '')
const read = (name: string, value: unknown) => readQuantity({ name, value })

/**
 * The transaction by which an account used up a nonce. Its block is looked for from the newest one backwards; nodes
 * that have forgotten what accounts had then refuse, and nothing is found.
 */
export async function findReplacement({
  ask,
  accountAddress,
  nonce,
  encodedTx: { to, value = '0x0', data },
}: {
  ask: AskNode
  accountAddress: string
  nonce: number
  encodedTx: EvmEncodedTx
}): Promise<TxObstacle['by']> {
  const isUsedAt = async (block: bigint) =>
    read('nonce', await ask('eth_getTransactionCount', [accountAddress, toHex(block)])) > BigInt(nonce)

  // If the nonce is still free in the newest block, nothing has replaced the transaction.
  let usedAt = read('block', await ask('eth_blockNumber', []))
  if (!(await isUsedAt(usedAt))) return undefined
  // Stands for the time before block 0, in case the nonce counts as used even there.
  let unusedAt = -1n
  for (let step = 1n; usedAt > 0n; step *= 2n) {
    const earlier = usedAt > step ? usedAt - step : 0n
    if (!(await isUsedAt(earlier))) {
      unusedAt = earlier
      break
    }
    usedAt = earlier
  }
  // With the newest block 100 and the nonce used in 90, the strides try 99, 97, 93 and 85. Halving
  // between 85 and 93 tries 89, 91 and 90, and ends with usedAt at 90.
  while (usedAt - unusedAt > 1n) {
    const middle = (usedAt + unusedAt) / 2n
    if (await isUsedAt(middle)) usedAt = middle
    else unusedAt = middle
  }

  const block = await ask('eth_getBlockByNumber', [toHex(usedAt), true])
  const transactions: unknown[] =
    isPlainObject(block) && Array.isArray(block.transactions) ? block.transactions : []
  const found = transactions
    .filter(isPlainObject)
    .find(
      (tx) => lower(tx.from) === accountAddress.toLowerCase() && read('nonce', tx.nonce) === BigInt(nonce),
    )
  if (typeof found?.hash !== 'string') return undefined
  return {
    txid: found.hash,
    isSamePayment:
      lower(found.to) === lower(to) &&
      read('value', found.value) === read('value', value) &&
      lower(found.input) === (lower(data) || '0x'),
  }
}
