/*
 * Finds the compute unit price that a transaction sets for itself, or zero if it sets none.
 */
import {
  COMPUTE_BUDGET_PROGRAM_ADDRESS,
  getSetComputeUnitPriceInstructionDataDecoder,
  SET_COMPUTE_UNIT_PRICE_DISCRIMINATOR,
} from '@solana-program/compute-budget'
import type { ReadTransaction } from './readTransaction'

/** In millionths of a lamport: what a transaction pays for each compute unit. */
export const readUnitPrice = (message: ReadTransaction['message']): bigint => {
  if (!('instructions' in message)) return 0n
  for (const { programAddressIndex, data } of message.instructions) {
    // The program has other instructions too, such as the one for the unit limit, so the first
    // byte must fit as well.
    const isPrice =
      message.staticAccounts[programAddressIndex] === COMPUTE_BUDGET_PROGRAM_ADDRESS &&
      data?.[0] === SET_COMPUTE_UNIT_PRICE_DISCRIMINATOR
    if (isPrice) return getSetComputeUnitPriceInstructionDataDecoder().decode(data).microLamports
  }
  return 0n
}
