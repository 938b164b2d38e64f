import {
  getAccountMetasFromCompiledTransactionMessage,
  getInstructionsFromCompiledTransactionMessage,
} from '@solana/kit'
import type { AccountMeta, Instruction, LoadedAddresses, MaybeEncodedAccount } from '@solana/kit'
import { SYSTEM_PROGRAM_ADDRESS } from '@solana-program/system'
import type { FailedTransactionMetadata, TransactionMetadata } from 'litesvm'
import type { ReadTransaction } from './readTransaction'
import { readTokenAccount, tokenPrograms } from './tokenAccounts'

/** Coins or tokens that went from one owner to another. */
export type Move = {
  /** Empty for the chain's coin. */
  mint: string
  /** Empty for tokens that were made just then. */
  from: string
  to: string
  amount: bigint
}

type TokenPlace = { mint: string; owner: string }

/** By the first byte of the data: which accounts of the instruction give and get. */
const coinMoves: Partial<Record<number, { from: number; to: number }>> = {
  /** Makes an account, with its deposit. */
  0: { from: 0, to: 1 },
  2: { from: 0, to: 1 },
  11: { from: 0, to: 2 },
}
const tokenMoves: Partial<Record<number, { from?: number; to: number }>> = {
  3: { from: 0, to: 1 },
  7: { to: 1 },
  12: { from: 0, to: 2 },
  14: { to: 1 },
}

const readMove = ({
  instruction: { programAddress, accounts = [], data = new Uint8Array() },
  places,
}: {
  instruction: Instruction<string, readonly AccountMeta[]>
  places: Map<string, TokenPlace>
}): Move | undefined => {
  const kind = data[0] ?? -1
  /** Of a transaction that failed, there may be less than its program wants. */
  const readAmount = (offset: number) =>
    data.length < offset + 8 ? 0n : Buffer.from(data).readBigUInt64LE(offset)
  const addressAt = (index: number) => accounts[index]?.address ?? ''
  if (programAddress === SYSTEM_PROGRAM_ADDRESS) {
    const move = coinMoves[kind]
    return (
      move && {
        mint: '',
        from: addressAt(move.from),
        to: addressAt(move.to),
        amount: readAmount(4),
      }
    )
  }
  const move = tokenPrograms.has(programAddress) ? tokenMoves[kind] : undefined
  const to = move && places.get(addressAt(move.to))
  if (!to) return undefined
  const from = move.from === undefined ? undefined : places.get(addressAt(move.from))
  return { mint: to.mint, from: from?.owner ?? '', to: to.owner, amount: readAmount(1) }
}

/** What the instructions move, with those that programs gave on the way. */
export const readMoves = ({
  message,
  loadedAddresses,
  result,
  touched,
}: {
  message: ReadTransaction['message']
  loadedAddresses: LoadedAddresses
  result: TransactionMetadata | FailedTransactionMetadata
  /** The accounts that the transaction could change, as they were or are. */
  touched: readonly MaybeEncodedAccount[]
}): Move[] => {
  const metas = getAccountMetasFromCompiledTransactionMessage(message, loadedAddresses)
  const given = getInstructionsFromCompiledTransactionMessage(message, loadedAddresses)
  const meta = 'meta' in result ? result.meta() : result
  const inner = meta
    .innerInstructions()
    .flat()
    .map((item) => item.instruction())
    .flatMap((item) => {
      const program = metas[item.programIdIndex()]
      const accounts = [...item.accounts()].flatMap((index) => metas[index] ?? [])
      return program ? { programAddress: program.address, accounts, data: item.data() } : []
    })
  const places = new Map<string, TokenPlace>()
  for (const account of touched) {
    const place = readTokenAccount(account)
    if (place) places.set(account.address, place)
  }
  return [...given, ...inner].flatMap((instruction) => readMove({ instruction, places }) ?? [])
}
