import { getCompiledTransactionMessageDecoder, getCompiledTransactionMessageEncoder } from '@solana/kit'
import type {
  Address,
  CompiledTransactionMessage,
  CompiledTransactionMessageWithLifetime,
  ReadonlyUint8Array,
  SignaturesMap,
  TransactionMessageBytes,
} from '@solana/kit'
import { KelvraInternalError } from '@shared/errors'
import { readEncodedTx, writeEncodedTx } from './encodedTx'

export type SolanaMessage = Exclude<CompiledTransactionMessage, { version: 1 }> &
  CompiledTransactionMessageWithLifetime

/** An account is missing where only a lookup table on the chain names it. Programs never are. */
export type SolanaInstruction = { program?: string; accounts: (string | undefined)[]; data: Uint8Array }

/** What a transaction says, by itself. */
export function readMessage(encodedTx: unknown): SolanaMessage {
  const message = getCompiledTransactionMessageDecoder().decode(readEncodedTx(encodedTx).messageBytes)
  if (message.version === 1) throw new KelvraInternalError('This kind of Solana transaction is not known')
  return message
}

/** A transaction that nobody has signed yet. */
export function writeMessage(message: SolanaMessage): string {
  const signers = message.staticAccounts.slice(0, message.header.numSignerAccounts)
  const signatures: SignaturesMap = Object.fromEntries(signers.map((signer) => [signer, null]))
  const messageBytes = getCompiledTransactionMessageEncoder().encode(message) as TransactionMessageBytes
  return writeEncodedTx({ messageBytes, signatures })
}

/** The network takes no longer ones. */
export function isTxOverSize(message: SolanaMessage): boolean {
  const { length } = getCompiledTransactionMessageEncoder().encode(message)
  return 1 + 64 * message.header.numSignerAccounts + length > 1232
}

export const listInstructions = (
  { instructions, staticAccounts }: SolanaMessage,
  /** What its lookup tables add, in the order in which it counts them. */
  loadedAccounts: string[] = [],
): SolanaInstruction[] => {
  const accounts: string[] = [...staticAccounts, ...loadedAccounts]
  return instructions.map(({ programAddressIndex, accountIndices = [], data = new Uint8Array() }) => ({
    program: staticAccounts[programAddressIndex],
    accounts: accountIndices.map((index) => accounts[index]),
    data: Uint8Array.from(data),
  }))
}

/** The same message with other data in the instructions that fit. */
export function replaceData({
  message,
  fits,
  data,
}: {
  message: SolanaMessage
  fits: (instruction: SolanaInstruction) => boolean
  data: ReadonlyUint8Array
}): SolanaMessage {
  const isReplaced = listInstructions(message).map(fits)
  const instructions = message.instructions.map((instruction, index) =>
    isReplaced[index] ? { ...instruction, data } : instruction,
  )
  return { ...message, instructions }
}

/** The same message with an instruction before all others, for a program that needs no accounts. */
export function insertFirst({
  message,
  program,
  data,
}: {
  message: SolanaMessage
  program: Address
  data: ReadonlyUint8Array
}): SolanaMessage {
  const { staticAccounts, header, instructions } = message
  const known = staticAccounts.indexOf(program)
  if (known >= 0) {
    return { ...message, instructions: [{ programAddressIndex: known, data }, ...instructions] }
  }
  // The accounts of lookup tables are counted behind those that the message names itself.
  const end = staticAccounts.length
  const moved = instructions.map(({ accountIndices, ...instruction }) => ({
    ...instruction,
    accountIndices: accountIndices?.map((index) => (index < end ? index : index + 1)),
  }))
  return {
    ...message,
    header: { ...header, numReadonlyNonSignerAccounts: header.numReadonlyNonSignerAccounts + 1 },
    staticAccounts: [...staticAccounts, program],
    instructions: [{ programAddressIndex: end, data }, ...moved],
  }
}
