import { deserializeTransaction } from './deserializeTransaction'
import { editBody } from './editBody'
import type { EncodedTxAptos } from './encodedTx'

/** In place of a number, where a transaction brings a mark of its own against being sent twice. */
const withoutNumber = 2n ** 64n - 1n

export const attachNonce = ({
  encodedTx,
  nonce,
}: {
  encodedTx: EncodedTxAptos
  nonce: number
}): EncodedTxAptos =>
  encodedTx.bcsTxn
    ? editBody({
        encodedTx,
        change: ({ sequence_number: own }) => ({
          sequenceNumber: own === withoutNumber ? own : BigInt(nonce),
        }),
      })
    : { ...encodedTx, sequence_number: String(nonce) }

/** Nothing while it has none. */
export function readNonce({ bcsTxn, sequence_number: own }: EncodedTxAptos): number | undefined {
  const number = bcsTxn ? deserializeTransaction(bcsTxn).rawTransaction.sequence_number : own
  return number === undefined ? undefined : Number(number)
}
