import { isPlainObject } from '@shared/helpers/isPlainObject'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { DecodedTx } from '@shared/types/decodedTx'
import { describeSpends } from '../../base/payments/describeSpends'
import type { TxClaims } from '../../base/types'

/** The account's next number, and what leaves it, with what it puts down for storage. */
export function describeClaims(decodedTx: DecodedTx): TxClaims {
  const { encodedTx, nonce, extraInfo } = decodedTx
  // The network's own history tells the numbers of others, too.
  if (encodedTx === undefined) return { exclusive: [], spends: {} }
  const spends = describeSpends(decodedTx)
  const deposit = isPlainObject(extraInfo) ? extraInfo.storageDeposit : undefined
  const { amount = 0 } = isPlainObject(deposit) ? deposit : {}
  const coins = toDecimal(spends[''] ?? 0)
    .plus(String(amount))
    .toFixed()
  return { exclusive: [`nonce ${nonce}`], order: nonce, spends: { ...spends, '': coins } }
}
