import type { SwapCall } from '@chains/base/types'
import { ETranslations } from '@shared/locale/ETranslations'
import { toDecimal } from '@shared/numbers/toDecimal'
import { writeTokenAmount } from '@shared/tokens/writeTokenAmount'
import type { SwapQuoteResult } from '@shared/types/swapQuoteResult'
import { compareSide } from './comparePoints'
import type { Point } from './comparePoints'
import { countLeast } from './countLeast'

/** What arrives in a trial, or else what the call or the provider promises by now. */
export function compareReceived({
  quote,
  result,
  slippage,
  call,
  arrived,
  mostTip,
  coinSymbol,
}: {
  quote: SwapQuoteResult
  /** As it was built. */
  result: SwapQuoteResult
  slippage: number
  call?: SwapCall
  arrived?: bigint
  /** Out of what is bought. */
  mostTip: bigint
  coinSymbol: string
}): Point {
  const { toTokenInfo: token, minToAmount, toAmount } = quote
  const what = ETranslations.transaction_receive
  if (call ?? arrived !== undefined) {
    const units = countLeast({ quote, slippage })
    // Tokens that grow by themselves lose a unit or two to rounding.
    const missing = 2n + mostTip
    const isShort = arrived !== undefined && arrived + missing < units
    const { toToken, leastReceived } = call ?? { toToken: token.contractAddress, leastReceived: units }
    const builtUnits = isShort && arrived < leastReceived ? arrived : leastReceived
    const side = compareSide({ what, token, units, builtToken: toToken, builtUnits, coinSymbol })
    if (call ?? isShort) return side
  }
  const { symbol } = token
  const [agreed = '', promised = ''] = minToAmount
    ? [minToAmount, result.minToAmount || result.toAmount]
    : [toAmount, result.toAmount]
  const least = toDecimal(agreed).times(minToAmount ? 1 : 1 - slippage / 100)
  return {
    what,
    reviewed: writeTokenAmount({ amount: agreed, symbol }),
    built: writeTokenAmount({ amount: promised, symbol }),
    isSame: !toDecimal(promised).lt(least),
  }
}
