/*
 * Sums up what a payment takes from its account: its Sequence, which no other payment can share,
 * and Amount plus Fee, added as whole drops before the decimals are applied, so 5 and 12 give 17
 * units.
 */
import { writeAmount } from '@shared/numbers/writeAmount'
import type { TxClaims } from '../../base/types'
import type { XrpEncodedTx } from '../transactions/encodedTx'

/** The account's next number, and what leaves it. */
export const describeClaims = ({
  payment: { Sequence, Amount, Fee },
  decimals,
}: {
  payment: XrpEncodedTx
  decimals: number
}): TxClaims => ({
  exclusive: [`number ${Sequence}`],
  order: Sequence,
  spends: { '': writeAmount({ units: BigInt(Amount) + BigInt(Fee), decimals }) },
})
