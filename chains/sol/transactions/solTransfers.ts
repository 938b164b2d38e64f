import {
  ADVANCE_NONCE_ACCOUNT_DISCRIMINATOR,
  getTransferSolInstructionDataDecoder,
  getTransferSolInstructionDataEncoder,
  SYSTEM_PROGRAM_ADDRESS,
  TRANSFER_SOL_DISCRIMINATOR,
} from '@solana-program/system'
import { listInstructions, replaceData } from './message'
import type { SolanaInstruction, SolanaMessage } from './message'

type SolTransfer = { from: string; to: string; lamports: bigint }

/** The network overlooks whatever follows, behind which a site could hide a payment. */
const DATA_LENGTH = 12

/** Nothing for what is no payment of SOL, or names its sides in a lookup table only. */
export function readSolTransfer({ program, accounts, data }: SolanaInstruction): SolTransfer | undefined {
  if (program !== SYSTEM_PROGRAM_ADDRESS || data.length < DATA_LENGTH) return undefined
  const { discriminator, amount: lamports } = getTransferSolInstructionDataDecoder().decode(data)
  const [from, to] = accounts
  return discriminator === TRANSFER_SOL_DISCRIMINATOR && from && to ? { from, to, lamports } : undefined
}

/** Takes the fee off a send of the whole balance. Of several payments none is the whole balance: they stay. */
export function writeSolAmount({
  message,
  lamports,
}: {
  message: SolanaMessage
  lamports: bigint
}): SolanaMessage {
  const isTransfer = (instruction: SolanaInstruction) => readSolTransfer(instruction) !== undefined
  if (listInstructions(message).filter(isTransfer).length !== 1) return message
  const data = getTransferSolInstructionDataEncoder().encode({ amount: lamports })
  return replaceData({ message, fits: isTransfer, data })
}

export const isNonceAdvance = ({ program, data }: SolanaInstruction): boolean =>
  program === SYSTEM_PROGRAM_ADDRESS && data[0] === ADVANCE_NONCE_ACCOUNT_DISCRIMINATOR
