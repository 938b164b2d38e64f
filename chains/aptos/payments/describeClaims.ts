import type { DecodedTx } from '@shared/types/decodedTx'
import { describeSpends } from '../../base/payments/describeSpends'
import type { TxClaims } from '../../base/types'

/** The account's next number, and what leaves it at most. */
export function describeClaims(decodedTx: DecodedTx): TxClaims {
  const { encodedTx, nonce, owner, signer } = decodedTx
  // The chain's own history doesn't tell the number reliably.
  if (encodedTx === undefined) return { exclusive: [], spends: {} }
  const spends = describeSpends(decodedTx)
  // A site's transaction may go without one, or be somebody else's that the account signs, too.
  return Number.isSafeInteger(nonce) && signer === owner
    ? { exclusive: [`nonce ${nonce}`], order: nonce, spends }
    : { exclusive: [], spends }
}
