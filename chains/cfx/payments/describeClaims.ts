import type { DecodedTx } from '@shared/types/decodedTx'
import { describeSpends } from '../../base/payments/describeSpends'
import type { TxClaims } from '../../base/types'

/** The network's own history tells the numbers of others, too. */
export const describeClaims = (decodedTx: DecodedTx): TxClaims =>
  decodedTx.encodedTx === undefined
    ? { exclusive: [], spends: {} }
    : {
        exclusive: [`nonce ${decodedTx.nonce}`],
        order: decodedTx.nonce,
        spends: describeSpends(decodedTx),
      }
