/*
 * Holds the smallest deposit in one place, as a yes-or-no test for the form and as a check that
 * throws.
 */
import { MIN_DEPOSIT_AMOUNT, USDC_TOKEN_INFO } from '@shared/constants/perps'
import { KelvraAppError } from '@shared/errors'
import { ETranslations } from '@shared/locale/ETranslations'
import { toDecimal } from '@shared/numbers/toDecimal'

export const minDeposit = { amount: MIN_DEPOSIT_AMOUNT, token: USDC_TOKEN_INFO.symbol }

/**
 * The minimum itself is enough. A value that is not a number compares as false and so counts as
 * too little.
 */
export const isEnoughToArrive = (dollars: string | undefined): boolean =>
  toDecimal(dollars).gte(MIN_DEPOSIT_AMOUNT)

/** The exchange keeps less than that, and credits nobody. */
export function checkArrives(dollars: string | undefined): void {
  if (isEnoughToArrive(dollars)) return
  throw new KelvraAppError({ key: ETranslations.perp_deposit_least_msg, info: minDeposit, autoToast: true })
}
