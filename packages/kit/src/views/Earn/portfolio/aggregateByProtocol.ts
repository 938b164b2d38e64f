/*
 * Adds up, sorts and groups investments while their fiat amounts stay strings. Sums run through
 * decimals, so adding many small amounts brings no floating-point drift, and the grouping by
 * provider ends in the same sort that plain lists use.
 */
import { toDecimalOr } from '@shared/tokens/toDecimalOr'
import type { EarnPortfolioInvestment } from './EarnPortfolioInvestment'

type Amount = 'totalFiatValue' | 'earnings24hFiatValue'

export const sumInvestments = (list: readonly EarnPortfolioInvestment[], amount: Amount): string =>
  list.reduce((sum, investment) => sum.plus(toDecimalOr(0, investment[amount])), toDecimalOr(0, 0)).toFixed()

/** The largest first. */
export const sortByValue = (list: readonly EarnPortfolioInvestment[]): EarnPortfolioInvestment[] =>
  list.toSorted((a, b) => toDecimalOr(0, b.totalFiatValue).comparedTo(toDecimalOr(0, a.totalFiatValue)) ?? 0)

/**
 * Whatever isn't summed or joined comes from the first of the two, its key included. Totals of
 * "1.5" and "2" give "3.5".
 */
const merge = (one: EarnPortfolioInvestment, other: EarnPortfolioInvestment): EarnPortfolioInvestment => ({
  ...one,
  totalFiatValue: sumInvestments([one, other], 'totalFiatValue'),
  earnings24hFiatValue: sumInvestments([one, other], 'earnings24hFiatValue'),
  assets: [...one.assets, ...other.assets],
  airdropAssets: [...one.airdropAssets, ...other.airdropAssets],
})

/** One investment for each provider, whatever the token, the vault and the network. */
export function aggregateByProtocol(list: readonly EarnPortfolioInvestment[]): EarnPortfolioInvestment[] {
  const byProvider = new Map<string, EarnPortfolioInvestment>()
  for (const investment of list) {
    const { code } = investment.protocol.providerDetail
    const known = byProvider.get(code)
    // Replacing a value leaves its place in the Map, so providers of equal worth stay in the order
    // in which they first appeared.
    byProvider.set(code, known ? merge(known, investment) : investment)
  }
  return sortByValue([...byProvider.values()])
}
