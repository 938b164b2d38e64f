/*
 * Reads a message's payload to tell what it does besides paying. The first 32 bits choose the way:
 * zero is a comment, and the jetton operations have layouts of their own. One reader moves through
 * the cell and is handed on, so the reads must follow the order in which the fields were stored.
 * An error on the way ends as an unknown action, not as an exception.
 */
import { EDecodedTxActionType } from '@shared/enums/decodedTx'
import { KelvraLocalError } from '@shared/errors'
import { writeAddressForms } from '../addresses/tonAddress'
import { readBagOfCellsText } from '../cells/bagOfCells'
import { CellReader } from '../cells/CellReader'
import { readCommentText } from './comment'
import { JETTON_TRANSFER } from './encodeJettonPayload'

// What happens to jettons, by TEP-74.

const JETTON_BURN = 0x595f07bc

type JettonTransfer = {
  /**
   * Has 64 bits, more than a number holds exactly, hence a string.
   */
  queryId: string
  toAddress: string
  /** Like all amounts here: a whole number of the smallest unit. */
  amount: string
  forwardAmount: string
  responseAddress?: string
  comment?: string
}

export type DecodedPayload = {
  type: EDecodedTxActionType.ASSET_TRANSFER | EDecodedTxActionType.UNKNOWN
  comment?: string
  jetton?: JettonTransfer
  /** So many jettons end, for which their contract may pay out something else. */
  burnt?: string
}

/** What a message does besides paying. What can't be read is unknown, and never passes for a plain transfer. */
export function decodePayload(payload?: string): DecodedPayload {
  // An empty string counts as no payload too.
  if (!payload) return { type: EDecodedTxActionType.ASSET_TRANSFER }
  try {
    const reader = new CellReader(readBagOfCellsText(payload))
    const operation = Number(reader.readUint(32))
    if (operation === 0) {
      // The reader already stands behind the four zero bytes, where readCommentText has to start.
      return { type: EDecodedTxActionType.ASSET_TRANSFER, comment: readCommentText(reader) }
    }
    if (operation === JETTON_TRANSFER) return readJettonTransfer(reader)
    if (operation === JETTON_BURN) {
      // The query id is passed over to reach the amount.
      reader.readUint(64)
      // Stays unknown although the amount was read, since what the burn brings in return can't be
      // told from here.
      return { type: EDecodedTxActionType.UNKNOWN, burnt: String(reader.readCoins()) }
    }
  } catch {
    // Told below.
  }
  return { type: EDecodedTxActionType.UNKNOWN }
}

function readJettonTransfer(reader: CellReader): DecodedPayload {
  const queryId = String(reader.readUint(64))
  const amount = String(reader.readCoins())
  const recipient = reader.readAddress()
  // Caught in decodePayload, so the result is unknown and has no jetton.
  if (!recipient) throw new KelvraLocalError('The jettons have no recipient')
  const response = reader.readAddress()
  const hasCustomPayload = reader.readBit()
  // Its content isn't used, but it must be taken: otherwise the next readRef would return it in
  // place of the forwarded payload.
  if (hasCustomPayload) reader.readRef()
  const forwardAmount = String(reader.readCoins())
  const isForwardedAsRef = reader.readBit()
  // The forwarded payload is either a cell of its own or the rest of this one.
  const forwarded = isForwardedAsRef ? new CellReader(reader.readRef()) : reader

  const jetton: JettonTransfer = {
    queryId,
    toAddress: writeAddressForms(recipient).nonBounceAddress,
    amount,
    forwardAmount,
    ...(response && { responseAddress: writeAddressForms(response).nonBounceAddress }),
  }
  if (forwarded.bitsLeft === 0) return { type: EDecodedTxActionType.ASSET_TRANSFER, jetton }
  // The length is checked first, so a rest of under 32 bits counts as no comment and isn't read.
  // Four zero bytes mark a text, as in a payload without jettons.
  const isComment = forwarded.bitsLeft >= 32 && forwarded.readUint(32) === 0n
  // The recipient is sent something other than a text, so the transfer is shown with its details
  // but not as a plain one.
  if (!isComment) return { type: EDecodedTxActionType.UNKNOWN, jetton }
  return {
    type: EDecodedTxActionType.ASSET_TRANSFER,
    jetton: { ...jetton, comment: readCommentText(forwarded) },
  }
}
