import { buildTxActionDirection } from '@chains/display/actions/buildTxActionDirection'
import { EDecodedTxDirection } from '@shared/enums/decodedTx'

/** A site can have the account sign what others pay to each other. Shown as a transfer, it would pass for a receipt. */
export const isBetweenOthers = (sides: { from: string; to: string; accountAddress: string }): boolean =>
  buildTxActionDirection(sides) === EDecodedTxDirection.OTHER
