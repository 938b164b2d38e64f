import { deserializeTransaction } from './deserializeTransaction'
import type { EncodedTxAptos } from './encodedTx'

/** What a site's function may use up, whatever the estimate says. Nothing where somebody else pays for it. */
export function readGasLimit({ bcsTxn }: EncodedTxAptos, owner: string): { gasLimit: string } | null {
  if (!bcsTxn) return null
  const { rawTransaction, feePayerAddress } = deserializeTransaction(bcsTxn)
  const payer = (feePayerAddress ?? rawTransaction.sender).toStringLong()
  return payer === owner ? { gasLimit: rawTransaction.max_gas_amount.toString() } : null
}
