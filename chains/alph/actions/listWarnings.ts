import { formatDate } from '@shared/helpers/formatDate'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import type { AlphDestination } from '../transactions/encodedTx'

/** Dates end there. */
const latestMs = 8.64e15

/** A site can lock coins for centuries, also in the account itself, where they would seem to be safe. */
export function listWarnings(movements: AlphDestination[]): string[] {
  const end = Math.max(...movements.map(({ lockTime = 0 }) => lockTime))
  if (end <= Date.now()) return []
  const date = formatDate(Math.min(end, latestMs), { hideTimeForever: true })
  return [appLocale.intl.formatMessage({ id: ETranslations.sig_coins_locked }, { date })]
}
