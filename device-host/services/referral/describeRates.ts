/*
 * Gives Earn and Perp the same rebate and discount, those of the level, each with a label in the
 * reader's language.
 */
import type { ReferralRates } from '@shared/types/referral'
import { sayIn } from './sayIn'
import type { Level } from './settings'

export const describeRates = ({ rebate, discount }: Level, locale?: string): ReferralRates => {
  const say = sayIn(locale)
  return { Earn: { rebate, discount, label: say('Earn') }, Perp: { rebate, discount, label: say('Perp') } }
}
