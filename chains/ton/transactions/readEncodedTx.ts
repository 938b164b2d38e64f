/*
 * Turns a transaction of unknown shape into the typed transfer that signing, claims and the search
 * for obstacles work with. The outer fields are checked first, then each message, whose amount
 * becomes a bigint and whose base64 texts become cells. A field of the wrong type throws, so no
 * caller goes on with half a transfer.
 */
import { KelvraInternalError, KelvraLocalError } from '@shared/errors'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { parseAmount } from '@shared/numbers/parseAmount'
import { readBagOfCellsText } from '../cells/bagOfCells'
import type { Cell } from '../cells/Cell'

export type WalletMessage = {
  address: string
  /** Nanotons. */
  amount: bigint
  body?: Cell
  /** Brings the recipient's contract to the network. */
  stateInit?: Cell
}

export type WalletTransfer = {
  from: string
  /** How many transfers the wallet has made. */
  sequenceNo: number
  /** Unix time in seconds. */
  validUntil?: number
  messages: WalletMessage[]
}

/** From the form in which the wallet hands TON's transactions on. */
export function readEncodedTx(encodedTx: unknown): WalletTransfer {
  if (!isPlainObject(encodedTx)) throw new KelvraInternalError('Not a TON transaction')
  // A missing number counts as 0, the wallet's first transfer. The default doesn't cover null,
  // which `isCount` then refuses.
  const { from, sequenceNo = 0, validUntil, messages } = encodedTx
  if (
    typeof from !== 'string' ||
    !isCount(sequenceNo) ||
    !(validUntil === undefined || isCount(validUntil))
  ) {
    throw new KelvraInternalError('Not a TON transaction')
  }
  if (!Array.isArray(messages) || messages.length === 0) {
    throw new KelvraLocalError('Bad request: Empty messages')
  }
  return { from, sequenceNo, validUntil, messages: messages.map(readMessage) }
}

function readMessage(message: unknown): WalletMessage {
  if (!isPlainObject(message)) throw new KelvraLocalError('Bad request: Invalid message')
  const { address, amount, payload, stateInit } = message
  if (typeof address !== 'string' || amount === undefined) {
    throw new KelvraLocalError('Bad request: Invalid message')
  }
  // Text only: a JavaScript number above 2 ** 53 may have lost digits before it got here.
  if (typeof amount !== 'string') throw new KelvraLocalError('Bad request: Invalid amount')
  return {
    address,
    amount: parseAmount({ amount, decimals: 0 }),
    body: readCell(payload),
    stateInit: readCell(stateInit),
  }
}

function readCell(text: unknown): Cell | undefined {
  if (text === undefined || text === null || text === '') return undefined
  if (typeof text !== 'string') throw new KelvraLocalError('Bad request: Invalid message')
  return readBagOfCellsText(text)
}

/**
 * Lets 0 through, but not -1, 1.5, NaN or 2 ** 53.
 */
const isCount = (value: unknown): value is number =>
  typeof value === 'number' && Number.isSafeInteger(value) && value >= 0
