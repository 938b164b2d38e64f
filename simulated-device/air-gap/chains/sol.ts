import { ed25519 } from '@noble/curves/ed25519.js'
import { base58 } from '@scure/base'
import { getCompiledTransactionMessageDecoder } from '@solana/kit'
import { isComputeBudget } from '@chains/sol/transactions/computeBudget'
import { listInstructions, type SolanaInstruction } from '@chains/sol/transactions/message'
import { readSolTransfer } from '@chains/sol/transactions/solTransfers'
import { readOpening, readTokenTransfer } from '@chains/sol/transactions/tokenTransfers'
import { EAirGapDataTypeSol } from '@shared/airGap/EAirGapDataTypeSol'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { writeAmount } from '@shared/numbers/writeAmount'
import type { Question } from '../../firmware/DeviceSide'
import type { SignerChain } from '../SignerChain'

const title = 'Solana'

function readInstructions(bytes: Uint8Array): SolanaInstruction[] {
  const message = getCompiledTransactionMessageDecoder().decode(bytes)
  if (message.version === 1 || !('lifetimeToken' in message)) throw new Error('Not a known transaction')
  return listInstructions(message).filter((instruction) => !isComputeBudget(instruction))
}

/** Nothing for what this device can't read. */
function describe(instruction: SolanaInstruction): Question['rows'] | undefined {
  const coins = readSolTransfer(instruction)
  if (coins) {
    const amount = writeAmount({ units: coins.lamports, decimals: 9 })
    return [
      { label: 'To', value: coins.to },
      { label: 'Amount', value: `${amount} SOL` },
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

function askForTransaction(bytes: Uint8Array): Question {
  const parts = readInstructions(bytes).map(describe)
  return {
    kind: 'transaction',
    title,
    rows: parts.flatMap((rows) => rows ?? []),
    warning: parts.includes(undefined)
      ? 'This device can’t read all that the transaction is to do.'
      : undefined,
  }
}

/** A payment could be asked for as if it were a text. */
function isTransaction(bytes: Uint8Array): boolean {
  try {
    return readInstructions(bytes).length > 0
  } catch {
    return false
  }
}

function askForMessage(bytes: Uint8Array): Question {
  if (isTransaction(bytes)) throw new Error('This is a transaction, not a message')
  return { kind: 'message', title, rows: [{ label: 'Message', value: bytesHelpers.bytesToText(bytes) }] }
}

export const sol: SignerChain = {
  firstKeys: [{ path: "m/44'/501'/0'/0'" }],
  getAddress: ({ key }) => base58.encode(key.publicKey),
  read: ({ signData, dataType, key }) => {
    const bytes = bytesHelpers.hexToBytes(signData)
    const isPayment = dataType === EAirGapDataTypeSol.Transaction
    return {
      question: isPayment ? askForTransaction(bytes) : askForMessage(bytes),
      sign: () => bytesHelpers.bytesToHex(ed25519.sign(bytes, key.privateKey)),
    }
  },
}
