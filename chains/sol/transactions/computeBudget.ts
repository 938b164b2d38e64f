import {
  COMPUTE_BUDGET_PROGRAM_ADDRESS,
  getSetComputeUnitLimitInstructionDataDecoder,
  getSetComputeUnitPriceInstructionDataDecoder,
  getSetComputeUnitPriceInstructionDataEncoder,
  SET_COMPUTE_UNIT_LIMIT_DISCRIMINATOR,
  SET_COMPUTE_UNIT_PRICE_DISCRIMINATOR,
} from '@solana-program/compute-budget'
import { insertFirst, listInstructions, replaceData } from './message'
import type { SolanaInstruction, SolanaMessage } from './message'

/** What each signature costs, in lamports. */
export const BASE_FEE = 5000
/** Digits between the unit of a compute unit's price and one lamport. */
export const COMPUTE_UNIT_PRICE_DECIMALS = 6
const MAX_COMPUTE_UNITS = 1_400_000
/** What the network allows each instruction of a transaction that names no limit. */
const UNITS_PER_INSTRUCTION = 200_000

export const isComputeBudget = ({ program }: Pick<SolanaInstruction, 'program'>): boolean =>
  program === COMPUTE_BUDGET_PROGRAM_ADDRESS

const checkIs = (discriminator: number) => (instruction: SolanaInstruction) =>
  isComputeBudget(instruction) && instruction.data[0] === discriminator
const isLimit = checkIs(SET_COMPUTE_UNIT_LIMIT_DISCRIMINATOR)
const isPrice = checkIs(SET_COMPUTE_UNIT_PRICE_DISCRIMINATOR)

export function readComputeUnitLimit(message: SolanaMessage): number {
  const instructions = listInstructions(message)
  const limit = instructions.find(isLimit)
  if (limit) return getSetComputeUnitLimitInstructionDataDecoder().decode(limit.data).units
  const others = instructions.filter((instruction) => !isComputeBudget(instruction))
  return Math.min(others.length * UNITS_PER_INSTRUCTION, MAX_COMPUTE_UNITS)
}

/** In lamports: what the signatures cost, and the price of the units that the transaction may use. */
export function readFee(message: SolanaMessage): bigint {
  const price = listInstructions(message).find(isPrice)
  const { microLamports } = price
    ? getSetComputeUnitPriceInstructionDataDecoder().decode(price.data)
    : { microLamports: 0n }
  const unit = 10n ** BigInt(COMPUTE_UNIT_PRICE_DECIMALS)
  const priority = (microLamports * BigInt(readComputeUnitLimit(message)) + unit - 1n) / unit
  return BigInt(message.header.numSignerAccounts * BASE_FEE) + priority
}

/** In every instruction that sets one; where there is none, in a new one before all others. */
export function writeComputeUnitPrice({
  message,
  microLamports,
}: {
  message: SolanaMessage
  microLamports: bigint
}): SolanaMessage {
  const data = getSetComputeUnitPriceInstructionDataEncoder().encode({ microLamports })
  return listInstructions(message).some(isPrice)
    ? replaceData({ message, fits: isPrice, data })
    : insertFirst({ message, program: COMPUTE_BUDGET_PROGRAM_ADDRESS, data })
}
