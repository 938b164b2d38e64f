import type { EarnPortfolioInvestment } from './EarnPortfolioInvestment'

/** What is known of one account's investments. */
export type EarnPortfolioState = {
  byKey: Readonly<Record<string, EarnPortfolioInvestment>>
  /** All products have been asked. */
  isComplete: boolean
  /** Some of them didn't answer. */
  hasFailed: boolean
  /** Networks without an address were left out. */
  hasGaps: boolean
}
