import { EDecodedTxActionType } from '@shared/enums/decodedTx'
import { readFields } from '@shared/helpers/readFields'
import type { DecodedTx, DecodedTxAction } from '@shared/types/decodedTx'

const isPayment = ({ type, assetTransfer }: DecodedTxAction): boolean =>
  type === EDecodedTxActionType.ASSET_TRANSFER &&
  (assetTransfer?.sends.every(({ isNative }) => isNative) ?? false)

/**
 * Whether a transaction does more than its display can tell: a call that nobody can read, also one that goes along with
 * a small payment and would pass for that alone.
 */
export function checkHidesWork({ actions }: DecodedTx, encodedTx: unknown): boolean {
  const { data } = readFields(encodedTx)
  const isCall = typeof data === 'string' && !['', '0x'].includes(data)
  return actions.some(({ unknownAction }) => unknownAction?.to === '') || (isCall && actions.every(isPayment))
}
