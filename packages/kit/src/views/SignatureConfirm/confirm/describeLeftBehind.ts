import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { toDecimal } from '@shared/numbers/toDecimal'
import { writePayment } from '@shared/numbers/writePayment'
import type { LeftBehind } from '@shared/types/leftBehind'

/** Who sends everything reads what stays, and why. Nobody misses less than the fee that is paid anyway. */
export function describeLeftBehind({
  leftBehind: { tooMany, tooSmall },
  fee,
  symbol,
}: {
  leftBehind: LeftBehind
  /** In coins. */
  fee: string
  symbol: string
}): string[] {
  const say = (id: ETranslations, amount: string) =>
    appLocale.intl.formatMessage({ id }, { amount: `${writePayment(amount)} ${symbol}` })
  return [
    ...(toDecimal(tooMany).gt(0) ? [say(ETranslations.send_left_too_many, tooMany)] : []),
    ...(toDecimal(tooSmall).gt(fee) ? [say(ETranslations.send_left_too_small, tooSmall)] : []),
  ]
}
