import type { DecodedTx } from '@shared/types/decodedTx'
import { describeSpends } from '../../base/payments/describeSpends'
import type { TxClaims } from '../../base/types'

/** The account's next number, and what leaves it at most. */
export function describeClaims(decodedTx: DecodedTx): TxClaims {
  const { encodedTx, nonce } = decodedTx
  // The chain's own history doesn't tell the number reliably, and has what others sent, too.
  if (encodedTx === undefined) return { exclusive: [], spends: {} }
  return { exclusive: [`nonce ${nonce}`], order: nonce, spends: describeSpends(decodedTx) }
}
