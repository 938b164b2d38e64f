import type { ColorToken } from '@components/index'
import { toDecimal } from '@shared/numbers/toDecimal'
import { normalizeTokenContractAddress } from '@shared/tokens/tokenKeys'
import type { MarketTokenTransaction, MarketTradeLeg } from '@shared/types/marketToken'

type PageToken = { networkId: string; tokenAddress: string; symbol?: string }

/** A trade as seen from the page's token, which is what was bought or sold. */
export function describeTrade(item: MarketTokenTransaction, { networkId, tokenAddress, symbol }: PageToken) {
  const isBuy = item.type === 'buy'
  const keyOf = (contractAddress: string) => normalizeTokenContractAddress({ networkId, contractAddress })
  const fillIn = (leg: MarketTradeLeg): MarketTradeLeg =>
    !leg.symbol && symbol && keyOf(leg.address) === keyOf(tokenAddress) ? { ...leg, symbol } : leg
  const [from, to] = [fillIn(item.from), fillIn(item.to)]
  const baseToken = isBuy ? to : from
  const color: ColorToken = isBuy ? '$textSuccess' : '$textCritical'
  return {
    isBuy,
    color,
    baseToken,
    quoteToken: isBuy ? from : to,
    baseSign: isBuy ? '+' : '-',
    quoteSign: isBuy ? '-' : '+',
    price: baseToken.price,
    /** In dollars, or in the page's currency where the server doesn't say how many those were. */
    value: item.volumeUSD
      ? { amount: item.volumeUSD, sourceCurrency: 'usd' }
      : { amount: toDecimal(baseToken.amount).times(toDecimal(baseToken.price)).toFixed() },
  }
}
