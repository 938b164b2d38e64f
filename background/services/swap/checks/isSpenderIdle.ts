import { parseAmount } from '@shared/numbers/parseAmount'
import type { SwapBuildResult } from '@shared/types/swapBuildResult'
import type { SwapQuoteResult } from '@shared/types/swapQuoteResult'
import { tryOrder } from '../../send/preparation/tryOrder'
import type { TokenUnits, TriedOrder } from '../../send/preparation/tryOrder'

/**
 * Whether a swap does without the spender that the user is to approve for it. Where more leaves than that one may take, an
 * older approval lets somebody else take it.
 */
export async function isSpenderIdle({
  called,
  spender,
  deposit,
  trial,
  tried,
  quote: { fromTokenInfo, fromAmount },
  ordered,
}: {
  /** The contract that the swap calls, and the one that is to be approved. Empty where there is none. */
  called: string
  spender: string
  deposit?: SwapBuildResult['deposit']
  /** How the swap was tried out, and what came of it. */
  trial: Parameters<typeof tryOrder>[0]
  tried?: TriedOrder
  quote: SwapQuoteResult
  ordered: TokenUnits[]
}): Promise<boolean> {
  const { approval } = trial
  // Some bridges burn a token unasked, and have themselves approved all the same.
  if (!approval || !called || spender === called) return false
  if (deposit) return true
  const sold = parseAmount({ amount: fromAmount ?? '0', decimals: fromTokenInfo.decimals })
  const half = { ...approval, amount: sold / 2n }
  const again = tried && (await tryOrder({ ...trial, approval: half }))
  return Boolean(again?.taken.some(({ token, units }) => token === ordered[0]?.token && units > half.amount))
}
