import { parseAmount } from '@shared/numbers/parseAmount'
import type { FeeInfoUnit } from '@shared/types/feeInfoUnit'
import type { NeoTransaction } from './NeoTransaction'

const readUnits = (amount = '0'): bigint => parseAmount({ amount: String(amount), decimals: 0 })

/** Fees of other kinds aren't the chain's, and change nothing. */
export function attachFee({
  encodedTx,
  feeInfo: { feeNeoN3 },
}: {
  encodedTx: NeoTransaction
  feeInfo: FeeInfoUnit
}): NeoTransaction {
  if (!feeNeoN3) return encodedTx
  const { systemFee, networkFee, priorityFee } = feeNeoN3
  return {
    ...encodedTx,
    sysfee: readUnits(systemFee).toString(),
    netfee: (readUnits(networkFee) + readUnits(priorityFee)).toString(),
  }
}
