/*
 * Fetches raw transactions by hash, or an empty map where the chain offers none.
 */
import type { Call } from '../Service'
import { findChain, readTexts } from './readInput'

export const fetchRawTransactions: Call<'fetchRawTransactions'> = async ({ input, chains }) => {
  const chain = await findChain({ input, chains }).open()
  return { transactionMap: (await chain.readRawTransactions?.(readTexts(input.hashList))) ?? {} }
}
