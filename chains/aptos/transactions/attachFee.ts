/*
 * Puts a chosen gas price and limit into a transaction, both in its plain fields and, through
 * `editBody`, in the bytes of one that a site has built.
 */
import { KelvraInternalError } from '@shared/errors'
import { parseAmount } from '@shared/numbers/parseAmount'
import type { FeeInfoUnit } from '@shared/types/feeInfoUnit'
import { editBody } from './editBody'
import type { EncodedTxAptos } from './encodedTx'

/** Writes a chosen fee. What a site has built keeps at least the gas that the site has given it. */
export function attachFee({
  encodedTx,
  feeInfo: { common, gas },
}: {
  encodedTx: EncodedTxAptos
  feeInfo: FeeInfoUnit
}): EncodedTxAptos {
  if (typeof gas?.gasPrice !== 'string') throw new KelvraInternalError('Invalid gas price.')
  if (typeof gas.gasLimit !== 'string') throw new KelvraInternalError('Invalid fee limit')
  const gasUnitPrice = parseAmount({ amount: gas.gasPrice, decimals: common.feeDecimals })
  const earlier = BigInt(encodedTx.max_gas_amount ?? 0)
  return {
    ...editBody({
      encodedTx,
      // The body takes the larger of its own limit and the earlier field: with 2000 and 5000 it
      // gets 5000. The newly chosen limit goes into the plain field alone.
      change: ({ max_gas_amount: own }) => ({ gasUnitPrice, maxGasAmount: own > earlier ? own : earlier }),
    }),
    gas_unit_price: gasUnitPrice.toString(),
    max_gas_amount: parseAmount({ amount: gas.gasLimit, decimals: 0 }).toString(),
  }
}
