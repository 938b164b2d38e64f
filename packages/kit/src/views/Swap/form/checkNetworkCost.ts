import BigNumber from 'bignumber.js'
import { LIMIT_PRICE_DEFAULT_DECIMALS } from '@shared/constants/swap'
import { EProtocolOfExchange } from '@shared/enums/swap'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { SwapQuoteResult } from '@shared/types/swapQuoteResult'

const tolerableShare = 0.1

/** How many percent of the amount the network takes, where that is worth a question. */
export function checkNetworkCost({
  quote: { networkCostExceedInfo, allowanceResult, protocol, toTokenInfo },
  fromAmount,
  toAmount,
  rate,
}: {
  quote: SwapQuoteResult
  fromAmount: string
  toAmount: string
  /** Of a limit order. */
  rate?: string
}): string | undefined {
  // The approval comes first, and the figure may be another one after it.
  if (!networkCostExceedInfo || allowanceResult) return undefined
  const { cost, exceedPercent } = networkCostExceedInfo
  if (protocol !== EProtocolOfExchange.LIMIT || !toDecimal(cost).gt(0)) return exceedPercent

  const typed = toDecimal(toAmount)
  const received = typed.gt(0)
    ? typed
    : toDecimal(fromAmount)
        .times(toDecimal(rate))
        .decimalPlaces(toTokenInfo.decimals ?? LIMIT_PRICE_DEFAULT_DECIMALS, BigNumber.ROUND_HALF_UP)
  // With nothing to compare it with, the server's figure has to do.
  if (!received.gt(0)) return exceedPercent
  const share = toDecimal(cost).div(received)
  return share.lte(tolerableShare) ? undefined : share.times(100).toFixed(2)
}
