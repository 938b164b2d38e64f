import { foldEvmCase } from '@shared/networks/foldEvmCase'
import { parseAmount } from '@shared/numbers/parseAmount'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { SwapQuoteResult } from '@shared/types/swapQuoteResult'
import type { OrderedUnits } from './comparePaid'

type Token = { contractAddress: string; symbol: string; decimals: number }

const scale = (units: bigint, percent: number) => (units * BigInt(Math.round(percent * 1e4))) / 1_000_000n

/**
 * What the user agreed to give: the amount that is sold, and what the provider charges beside it. That changes a little until
 * the swap is built. Who buys an exact amount gets a part of the sold one back.
 */
export function listOrdered({
  quote: { fromTokenInfo: sold, fromAmount, fee },
  slippage,
}: {
  quote: SwapQuoteResult
  /** Percent. */
  slippage: number
}): OrderedUnits[] {
  const units = fromAmount ? parseAmount({ amount: fromAmount, decimals: sold.decimals }) : 0n
  const { networkId } = sold
  const describe = ({ contractAddress: text, symbol, decimals }: Token) => ({
    token: foldEvmCase({ networkId, text }),
    symbol,
    decimals,
  })
  const ordered = [{ ...describe(sold), units, least: scale(units, 90 - slippage), most: units }]
  for (const { token, amount } of fee?.otherFeeInfos ?? []) {
    const charged = toDecimal(amount).shiftedBy(token.decimals)
    if (token.networkId !== networkId || !charged.isFinite()) continue
    const charge = BigInt(charged.toFixed(0))
    const named = describe(token)
    const same = ordered.find((one) => one.token === named.token)
    const most = scale(charge, 120)
    if (same) Object.assign(same, { units: same.units + charge, most: same.most + most })
    else ordered.push({ ...named, units: charge, least: 0n, most })
  }
  return ordered
}
