import { deserializeTransaction } from './deserializeTransaction'
import type { EncodedTxAptos } from './encodedTx'
import { rewriteTransaction } from './rewriteTransaction'

type Raw = ReturnType<typeof deserializeTransaction>['rawTransaction']

/** Changes a whole transaction that a site has built, unless it knows it as it is. */
export function editBody({
  encodedTx,
  change,
}: {
  encodedTx: EncodedTxAptos
  change: (raw: Raw) => Parameters<typeof rewriteTransaction>[1]
}): EncodedTxAptos {
  const { bcsTxn, disableEditTx } = encodedTx
  if (!bcsTxn || disableEditTx) return encodedTx
  const transaction = deserializeTransaction(bcsTxn)
  const rewritten = rewriteTransaction(transaction, change(transaction.rawTransaction))
  return { ...encodedTx, bcsTxn: rewritten.bcsToHex().toStringWithoutPrefix() }
}
