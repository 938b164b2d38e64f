import {
  COMPUTE_BUDGET_PROGRAM_ADDRESS,
  getSetComputeUnitLimitInstructionDataDecoder,
  getSetComputeUnitPriceInstructionDataDecoder,
  getSetComputeUnitPriceInstructionDataEncoder,
  SET_COMPUTE_UNIT_LIMIT_DISCRIMINATOR,
  SET_COMPUTE_UNIT_PRICE_DISCRIMINATOR,
} from '@solana-program/compute-budget'
import { SYSTEM_PROGRAM_ADDRESS } from '@solana-program/system'
import { insertFirst, listInstructions, replaceData } from './message'
import type { SolanaInstruction, SolanaMessage } from './message'

/** What each signature costs, in lamports. */
export const BASE_FEE = 5000
/** Digits between the unit of a compute unit's price and one lamport. */
export const COMPUTE_UNIT_PRICE_DECIMALS = 6
/** Prices from here on, in millionths of a lamport, get a transaction into a block on a usual day. */
export const MIN_PRIORITY_FEE = 10_000n
const MAX_COMPUTE_UNITS = 1_400_000
/** For transactions of the wallet's own, of which each may add a few. */
export const MOST_COMPUTE_UNITS = 1_399_000
/** What the network allows each instruction of a transaction that names no limit: its own programs need little. */
const UNITS_PER_INSTRUCTION = 200_000
const UNITS_PER_OWN_INSTRUCTION = 3000
const ownPrograms: string[] = [COMPUTE_BUDGET_PROGRAM_ADDRESS, SYSTEM_PROGRAM_ADDRESS]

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
  const units = instructions.map(({ program = '' }) =>
    ownPrograms.includes(program) ? UNITS_PER_OWN_INSTRUCTION : UNITS_PER_INSTRUCTION,
  )
  return Math.min(
    units.reduce((sum, count) => sum + count, 0),
    MAX_COMPUTE_UNITS,
  )
}

/** In millionths of a lamport. Nothing without one. */
export function readComputeUnitPrice(message: SolanaMessage): bigint {
  const price = listInstructions(message).find(isPrice)
  return price ? getSetComputeUnitPriceInstructionDataDecoder().decode(price.data).microLamports : 0n
}

/** In lamports: what the signatures cost, and the price of the units that the transaction may use. */
export function readFee(message: SolanaMessage): bigint {
  const unit = 10n ** BigInt(COMPUTE_UNIT_PRICE_DECIMALS)
  const priority = (readComputeUnitPrice(message) * BigInt(readComputeUnitLimit(message)) + unit - 1n) / unit
  return BigInt(message.header.numSignerAccounts * BASE_FEE) + priority
}

export const hasComputeUnitPrice = (message: SolanaMessage): boolean =>
  listInstructions(message).some(isPrice)

/** In every instruction that sets one; where there is none, in a new one before all others. */
export function writeComputeUnitPrice({
  message,
  microLamports,
}: {
  message: SolanaMessage
  microLamports: bigint
}): SolanaMessage {
  const data = getSetComputeUnitPriceInstructionDataEncoder().encode({ microLamports })
  return hasComputeUnitPrice(message)
    ? replaceData({ message, fits: isPrice, data })
    : insertFirst({ message, program: COMPUTE_BUDGET_PROGRAM_ADDRESS, data })
}
