/*
 * Turns a payer, instructions and a blockhash into the text of an unsigned legacy message. The
 * budget instructions go first, so the caller's own start at index 2.
 */
import {
  getSetComputeUnitLimitInstruction,
  getSetComputeUnitPriceInstruction,
} from '@solana-program/compute-budget'
import {
  address,
  appendTransactionMessageInstructions,
  blockhash,
  compileTransactionMessage,
  createTransactionMessage,
  pipe,
  setTransactionMessageFeePayer,
  setTransactionMessageLifetimeUsingBlockhash,
} from '@solana/kit'
import type { Instruction } from '@solana/kit'
import type { Lifetime } from '../client/ClientSol'
import { writeMessage } from './message'

/** Sets limit and price of its compute units itself, so that its fee is known to the last lamport. */
export function buildTx({
  payer,
  instructions,
  computeUnitLimit: units,
  lifetime: { recentBlockhash, lastValidBlockHeight },
}: {
  payer: string
  instructions: Instruction[]
  computeUnitLimit: number
  lifetime: Lifetime
}): string {
  // Only the blockhash goes into the compiled message. The height is there for the lifetime's
  // type, and BigInt throws if it isn't a whole number.
  const lifetime = {
    blockhash: blockhash(recentBlockhash),
    lastValidBlockHeight: BigInt(lastValidBlockHeight),
  }
  // The price starts at zero, which leaves only the base fee for each signature. Because its
  // instruction is already there, writeComputeUnitPrice later replaces its data instead of
  // inserting another instruction.
  const message = pipe(
    createTransactionMessage({ version: 'legacy' }),
    (empty) => setTransactionMessageFeePayer(address(payer), empty),
    (paid) => setTransactionMessageLifetimeUsingBlockhash(lifetime, paid),
    (timed) =>
      appendTransactionMessageInstructions(
        [
          getSetComputeUnitLimitInstruction({ units }),
          getSetComputeUnitPriceInstruction({ microLamports: 0n }),
          ...instructions,
        ],
        timed,
      ),
  )
  return writeMessage(compileTransactionMessage(message))
}
