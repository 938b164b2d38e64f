import { KelvraLocalError } from '@shared/errors'
import { readEncodedTx } from './readEncodedTx'
import type { TransactionWrapper } from './TransactionWrapper'

/** A signature counts on the chain that the transaction names, whatever network the user is shown. */
export function readTxOfNetwork({
  encodedTx,
  chainId,
}: {
  encodedTx: unknown
  chainId: string
}): TransactionWrapper {
  const txWrapper = readEncodedTx(encodedTx)
  const { signDoc } = txWrapper
  const named = 'msgs' in signDoc ? signDoc.chain_id : signDoc.chainId
  if (named !== chainId) throw new KelvraLocalError(`The transaction is for ${named}, not for ${chainId}`)
  return txWrapper
}
