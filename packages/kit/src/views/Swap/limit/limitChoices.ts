/*
 * Builds the choices for an order's expiry and partial fills, and finds one by its value. Values
 * are strings throughout, numbers and booleans included.
 */
import { formatDistanceStrict } from '@shared/helpers/formatDistanceStrict'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'

export type LimitChoice = { label: string; value: string }

/**
 * In milliseconds; 3600000 becomes the value '3600' in listExpiries.
 */
const lifetimes = [{ hour: 1 }, { day: 1 }, { day: 7 }, { day: 30 }].map(getTimeDurationMs)

/** In seconds. */
export const listExpiries = (): LimitChoice[] =>
  lifetimes.map((ms) => ({ label: formatDistanceStrict(ms, 0), value: String(ms / 1000) }))

/**
 * A function, not a constant, so that the labels are translated anew at each call.
 */
export const listPartialFills = (): LimitChoice[] =>
  [
    { id: ETranslations.Limit_info_partial_fill_enable, value: 'true' },
    { id: ETranslations.limit_info_partial_fill_disable, value: 'false' },
  ].map(({ id, value }) => ({ label: appLocale.intl.formatMessage({ id }), value }))

/**
 * Compares strings exactly; an unlisted value gives undefined.
 */
export const findChoice = (choices: LimitChoice[], value: string): LimitChoice | undefined =>
  choices.find((choice) => choice.value === value)
