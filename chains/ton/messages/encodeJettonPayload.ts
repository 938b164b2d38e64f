import { parseAmount } from '@shared/numbers/parseAmount'
import { parseAddress } from '../addresses/tonAddress'
import { readBagOfCellsText, writeBagOfCellsText } from '../cells/bagOfCells'
import { CellBuilder } from '../cells/CellBuilder'

export const JETTON_TRANSFER = 0x0f8a7ea5

/** What the sender's jetton wallet is told, by TEP-74. Amounts are whole numbers of the smallest unit. */
export function encodeJettonPayload({
  tokenAmount,
  toAddress,
  responseAddress,
  forwardAmount,
  forwardPayload,
}: {
  tokenAmount: string
  toAddress: string
  /** Gets back what is left of the attached TON. */
  responseAddress: string
  /** TON that goes on to the recipient, who hears of a comment only with some. */
  forwardAmount?: string
  /** Such as a comment; a bag of cells. */
  forwardPayload?: string
}): string {
  const builder = new CellBuilder()
    .storeUint(JETTON_TRANSFER, 32)
    .storeUint(0, 64)
    .storeCoins(parseAmount({ amount: tokenAmount, decimals: 0 }))
    .storeAddress(parseAddress(toAddress))
    .storeAddress(parseAddress(responseAddress))
    .storeBit(false)
    .storeCoins(parseAmount({ amount: forwardAmount || '0', decimals: 0 }))
    .storeBit(Boolean(forwardPayload))
  if (forwardPayload) builder.storeRef(readBagOfCellsText(forwardPayload))
  return writeBagOfCellsText(builder.build())
}
