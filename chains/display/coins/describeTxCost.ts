import { isPlainObject } from '@shared/helpers/isPlainObject'
import type { BtcEncodedTx } from '@shared/types/btcEncodedTx'
import { selectCoins } from './selectCoins'

/** Whether a transaction that isn't signed yet pays with chosen coins. */
export const isCoinTx = (encodedTx: unknown): encodedTx is BtcEncodedTx =>
  isPlainObject(encodedTx) && Array.isArray(encodedTx.inputsForCoinSelect)

/** What a fee rate makes of a transaction, in the smallest unit: each rate chooses other coins. */
export function describeTxCost({ encodedTx, feeRate }: { encodedTx: BtcEncodedTx; feeRate: string }): {
  fee: bigint
  /** What there is to pay with. Missing where others have chosen the coins, as are the next two. */
  spendable?: bigint
  tooMany?: bigint
  tooSmall?: bigint
} {
  if (encodedTx.inputsForCoinSelect.length === 0) return { fee: BigInt(encodedTx.fee) }
  const { fee, spendable, tooMany, tooSmall } = selectCoins({ ...encodedTx, feeRate })
  return { fee, spendable, tooMany, tooSmall }
}
