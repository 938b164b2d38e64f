/*
 * Sets when a transaction runs out, and reads it back. With bcsTxn the time is inside the bytes
 * and is changed through editBody; otherwise it is a decimal string beside the payload.
 */
import { deserializeTransaction } from './deserializeTransaction'
import { editBody } from './editBody'
import type { EncodedTxAptos } from './encodedTx'

/** A site's own transaction never ends earlier than the site has wanted. */
export const renewExpiration = ({
  encodedTx,
  expiration,
}: {
  encodedTx: EncodedTxAptos
  expiration: bigint
}): EncodedTxAptos =>
  encodedTx.bcsTxn
    ? editBody({
        encodedTx,
        // With 5000 in the bytes and 4000 asked for, 5000 stays.
        change: ({ expiration_timestamp_secs: own }) => ({ expiration: own > expiration ? own : expiration }),
      })
    : { ...encodedTx, expiration_timestamp_secs: expiration.toString() }

export const readExpiration = ({ bcsTxn, expiration_timestamp_secs: own = '0' }: EncodedTxAptos): bigint =>
  bcsTxn ? deserializeTransaction(bcsTxn).rawTransaction.expiration_timestamp_secs : BigInt(own)
