import type { IntlShape } from 'react-intl'
import { ETranslations } from '@shared/locale/ETranslations'
import { minDeposit } from './depositLimits'

type DepositState = {
  isWatched: boolean
  /** Why what is typed is no amount. */
  problem: ETranslations | undefined
  isTooMuch: boolean
  isTooLittle: boolean
  isDollar: boolean
  /** Why there is no quote. Empty where nobody says why. */
  refusal: string | undefined
  isNotSent: boolean
}

/** What is wrong with the amount itself. It stands in its field. */
export function describeAmountProblem(
  { isWatched, problem, isTooMuch, isTooLittle, isDollar }: DepositState,
  { formatMessage }: IntlShape,
): string | undefined {
  if (isWatched) return undefined
  if (problem) return formatMessage({ id: problem })
  if (isTooMuch) return formatMessage({ id: ETranslations.earn_insufficient_balance })
  return isDollar && isTooLittle
    ? formatMessage({ id: ETranslations.perp_deposit_min_msg }, minDeposit)
    : undefined
}

/** What else keeps the deposit back, or kept it back just before. It stands beneath the field. */
export function describeObstacle(
  { isWatched, isTooLittle, isDollar, refusal, isNotSent }: DepositState,
  { formatMessage }: IntlShape,
): string | undefined {
  if (isWatched) return formatMessage({ id: ETranslations.wallet_error_trade_with_watched_account })
  if (!isDollar && isTooLittle) {
    return formatMessage({ id: ETranslations.perp_deposit_least_msg }, minDeposit)
  }
  if (refusal !== undefined) {
    return refusal || formatMessage({ id: ETranslations.swap_page_button_no_offers })
  }
  return isNotSent ? formatMessage({ id: ETranslations.perp_deposit_not_sent_msg }) : undefined
}
