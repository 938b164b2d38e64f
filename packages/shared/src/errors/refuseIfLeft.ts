import { ETranslations } from '@shared/locale/ETranslations'
import { KelvraError } from './KelvraError'

/** Before a question. One payment's looks like another's: who has left the first would answer for the second. */
export function refuseIfLeft(isWanted: () => boolean): void {
  if (!isWanted()) throw new KelvraError({ key: ETranslations.send_left_unsent })
}
