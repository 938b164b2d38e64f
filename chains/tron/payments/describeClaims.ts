import type { DecodedTx } from '@shared/types/decodedTx'
import { describeSpends } from '../../base/payments/describeSpends'
import type { TxClaims } from '../../base/types'

/** Any number of payments can get into blocks side by side: they only share the balance. */
export const describeClaims = (decodedTx: DecodedTx): TxClaims => ({
  exclusive: [],
  spends: describeSpends(decodedTx),
})
