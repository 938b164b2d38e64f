import type { DecodedTx } from '@shared/types/decodedTx'
import { describeSpends } from '../../base/payments/describeSpends'
import type { TxClaims } from '../../base/types'
import { deserializeTransaction } from '../transactions/encodedTx'

/** The key's number, and what leaves the account. */
export function describeClaims(decodedTx: DecodedTx): TxClaims {
  // The chain's own history doesn't tell the number.
  if (decodedTx.encodedTx === undefined) return { exclusive: [], spends: {} }
  const { nonce } = deserializeTransaction(decodedTx.encodedTx)
  return { exclusive: [`number ${nonce}`], order: Number(nonce), spends: describeSpends(decodedTx) }
}
