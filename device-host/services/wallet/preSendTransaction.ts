/*
 * Asks the chain whether a fee is usual for a transaction before it is sent.
 */
import type { Call } from '../Service'
import { findChain, refuse } from './readInput'

export const preSendTransaction: Call<'preSendTransaction'> = async ({ input, chains }) => {
  const chain = await findChain({ input, chains }).open()
  // Number(null) would be 0, so a missing fee is made NaN to be refused.
  const fee = Number(input.feeAmount ?? Number.NaN)
  if (Number.isNaN(fee)) refuse('The fee is missing')
  return { success: await chain.isUsualFee({ encodedTx: input.encodedTx, fee }) }
}
