/*
 * Decodes the bytes of a Solana transaction and puts its instructions into rows for the screen.
 * Instructions for the compute budget get no rows of their own; the fee has a single row at the
 * end. One step that can't be described is enough for the warning, while the others keep their
 * rows. The same decoding serves to refuse a message that is really a transaction.
 */
import { getCompiledTransactionMessageDecoder } from '@solana/kit'
import { isComputeBudget, readFee } from '@chains/sol/transactions/computeBudget'
import {
  listInstructions,
  type SolanaInstruction,
  type SolanaMessage,
} from '@chains/sol/transactions/message'
import { readSolTransfer } from '@chains/sol/transactions/solTransfers'
import { readOpening, readTokenTransfer } from '@chains/sol/transactions/tokenTransfers'
import { writeAmount } from '@shared/numbers/writeAmount'
import type { Question } from '../../firmware/DeviceSide'
import { showCoins, showTransaction } from '../showTransaction'

const coin = { symbol: 'SOL', decimals: 9 }

function readMessage(bytes: Uint8Array): SolanaMessage {
  const message = getCompiledTransactionMessageDecoder().decode(bytes)
  // Bytes may decode and still be refused here, so a message that is returned has a lifetime token
  // and isn't of version 1.
  if (message.version === 1 || !('lifetimeToken' in message)) throw new Error('Not a known transaction')
  return message
}

const listSteps = (message: SolanaMessage) =>
  listInstructions(message).filter((instruction) => !isComputeBudget(instruction))

/** Nothing for what this device can't read. */
function describe(instruction: SolanaInstruction): Question['rows'] | undefined {
  const coins = readSolTransfer(instruction)
  if (coins) {
    return [
      { label: 'To', value: coins.to },
      { label: 'Amount', value: showCoins(coins.lamports, coin) },
    ]
  }
  const opening = readOpening(instruction)
  if (opening) return [{ label: 'Opens a token account of', value: opening.owner }]
  const tokens = readTokenTransfer(instruction)
  if (!tokens) return undefined
  return [
    { label: 'To', value: tokens.to ?? tokens.destination },
    { label: 'Amount', value: writeAmount({ units: tokens.amount, decimals: tokens.decimals }) },
    { label: 'Token', value: tokens.mint },
  ]
}

export function describeTransaction(bytes: Uint8Array): Question {
  const message = readMessage(bytes)
  const parts = listSteps(message).map(describe)
  const rows = [
    ...parts.flatMap((part) => part ?? []),
    { label: 'Highest fee', value: showCoins(readFee(message), coin) },
  ]
  // The rows above leave out undefined parts, so the parts themselves are searched. Of a payment
  // and an unknown step, the payment is shown and the warning with it.
  return showTransaction('Solana', rows, { isReadable: !parts.includes(undefined) })
}

/** A payment could be asked for as if it were a text. */
export function checkIsNoTransaction(bytes: Uint8Array): void {
  const isTransaction = () => {
    try {
      return listSteps(readMessage(bytes)).length > 0
    } catch {
      // Bytes that don't decode are the usual case for a message, so the error counts as a "no".
      return false
    }
  }
  // Thrown outside the try, or the catch would swallow it.
  if (isTransaction()) throw new Error('This is a transaction, not a message')
}
