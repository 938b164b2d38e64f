import { EParseTxDateTimeFormat } from '@shared/enums/txDisplay'
import { formatDate } from '@shared/helpers/formatDate'
import { formatDistanceStrict } from '@shared/helpers/formatDistanceStrict'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { TxDisplayDateTime } from '@shared/types/txDisplay'

/** 2^48 − 1. From here on there is no end. */
export const MAX_UINT48_STRING = '281474976710655'

/** The longest number that still counts in seconds. */
const secondDigits = 10

/** A moment, past ones included, or how far it is from now. What can't be read is shown as it came. */
export function describeDateTime({ value, format }: Pick<TxDisplayDateTime, 'value' | 'format'>): string {
  const number = toDecimal(value)
  if (number.gte(MAX_UINT48_STRING)) {
    return appLocale.intl.formatMessage({ id: ETranslations.global_forever })
  }
  const isInSeconds = number.toFixed().length <= secondDigits
  const date = new Date(number.times(isInSeconds ? 1000 : 1).toNumber())
  if (Number.isNaN(date.getTime())) return String(value)
  if (format !== EParseTxDateTimeFormat.Duration) return formatDate(date)
  const now = new Date()
  return formatDistanceStrict(date, now, date < now)
}
