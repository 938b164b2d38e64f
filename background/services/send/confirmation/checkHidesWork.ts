import { EDecodedTxActionType } from '@shared/enums/decodedTx'
import { readFields } from '@shared/helpers/readFields'
import type { DecodedTx, DecodedTxAction } from '@shared/types/decodedTx'

const isPayment = ({ type, assetTransfer }: DecodedTxAction): boolean =>
  type === EDecodedTxActionType.ASSET_TRANSFER &&
  (assetTransfer?.sends.every(({ isNative }) => isNative) ?? false)

/** The name of a function says nothing: "claim" may take all. */
export const isUnread = ({ unknownAction, functionCall }: DecodedTxAction): boolean =>
  Boolean(unknownAction ?? (functionCall && !functionCall.isExplained))

/**
 * Whether a transaction does more than its display can tell: a call that nobody can read, also one that goes along with
 * a small payment and would pass for that alone.
 */
export function checkHidesWork({ actions }: DecodedTx, encodedTx: unknown): boolean {
  const { data } = readFields(encodedTx)
  const isCall = typeof data === 'string' && !['', '0x'].includes(data)
  return actions.some(isUnread) || (isCall && actions.every(isPayment))
}
