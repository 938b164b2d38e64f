/*
 * Puts the chosen fee into a Neo transaction, in a copy that keeps the other fields.
 */
import { KelvraLocalError } from '@shared/errors'
import { parseAmount } from '@shared/numbers/parseAmount'
import type { FeeInfoUnit } from '@shared/types/feeInfoUnit'
import type { NeoTransaction } from './NeoTransaction'

/**
 * Amounts are whole units already, hence no decimals; a missing one counts as 0.
 */
const readUnits = (amount = '0'): bigint => parseAmount({ amount: String(amount), decimals: 0 })

export function attachFee({
  encodedTx,
  feeInfo: { feeNeoN3 },
}: {
  encodedTx: NeoTransaction
  feeInfo: FeeInfoUnit
}): NeoTransaction {
  // The transaction may bring a fee of its own, which nobody was shown.
  if (!feeNeoN3) throw new KelvraLocalError('The fee is of another network')
  // The transaction has no field for priority, so it joins the network fee: 100 and 20 give a
  // netfee of 120.
  const { systemFee, networkFee, priorityFee } = feeNeoN3
  return {
    ...encodedTx,
    sysfee: readUnits(systemFee).toString(),
    netfee: (readUnits(networkFee) + readUnits(priorityFee)).toString(),
  }
}
