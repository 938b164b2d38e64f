import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { readBagOfCellsText } from '../cells/bagOfCells'
import type { Cell } from '../cells/Cell'
import { CellReader } from '../cells/CellReader'

// `Transaction` and `Message` of TON's schema `block.tlb`.

/** What a wallet was told from outside, as a block has it. */
export type WalletPayment = {
  /** The hash of the message, by which the wallet knows its payments. */
  txid: string
  sequenceNo: number
  /** What was to be sent: the same for equal payments. */
  messages: string
  /** The wallet had too little, and went on without a transfer. */
  isSkipped: boolean
}

/** From a transaction of the wallet's contract. Nothing for what others sent to it. */
export function readWalletPayment(transaction: string): WalletPayment | undefined {
  const cell = readBagOfCellsText(transaction)
  const reader = new CellReader(cell)
  // Account, time, and the transaction before.
  reader.readUint(4 + 256 + 64 + 256 + 64 + 32)
  const sentCount = Number(reader.readUint(15))

  const messages = new CellReader(reader.readRef())
  if (!messages.readBit()) return undefined
  const message = messages.readRef()
  const body = readOuterBody(message)
  if (!body) return undefined
  body.readBytes(64)
  body.readUint(32 + 32)
  const sequenceNo = Number(body.readUint(32))
  const refs = Array.from({ length: body.refsLeft }, () => body.readRef())
  return {
    txid: bytesHelpers.bytesToHex(message.hash),
    sequenceNo,
    messages: describeMessages(refs),
    isSkipped: sentCount < refs.length,
  }
}

export const describeMessages = (messages: readonly Cell[]): string =>
  messages.map(({ hash }) => bytesHelpers.bytesToHex(hash)).join()

function readOuterBody(message: Cell): CellReader | undefined {
  const reader = new CellReader(message)
  if (reader.readUint(2) !== 0b10n) return undefined
  reader.readUint(2)
  reader.readAddress()
  reader.readCoins()
  const hasStateInit = reader.readBit()
  if (hasStateInit) skipStateInit(reader)
  const isRef = reader.readBit()
  return isRef ? new CellReader(reader.readRef()) : reader
}

function skipStateInit(reader: CellReader): void {
  const isRef = reader.readBit()
  if (isRef) return void reader.readRef()
  for (const width of [5, 2]) if (reader.readBit()) reader.readUint(width)
  for (const _part of ['code', 'data', 'library']) if (reader.readBit()) reader.readRef()
}
