/*
 * Brings both shapes of the rates, an array or a record, into one list for display.
 */
import type { ReferralRate, ReferralRates } from '@shared/types/referral'

export type CommissionRate = {
  subject: string
  /** In percent. */
  rate: { you: number; invitee: number; label: string }
}

/**
 * `||` skips empty labels as well as missing ones. The second array entry without any label reads
 * "Rate 2"; a record entry shows its key.
 */
const describeRate = (
  subject: string,
  { rebate, discount, commissionRatesLabel, label }: ReferralRate,
  fallback: string,
): CommissionRate => ({
  subject,
  rate: { you: rebate, invitee: discount, label: commissionRatesLabel || label || fallback },
})

/** What a level gives to the member and to those whom they invite. */
export const listCommissionRates = (rates: ReferralRates = []): CommissionRate[] =>
  Array.isArray(rates)
    ? rates.map((rate, place) => describeRate(rate.labelKey ?? String(place), rate, `Rate ${place + 1}`))
    : Object.entries(rates).map(([subject, rate]) => describeRate(subject, rate, subject))
