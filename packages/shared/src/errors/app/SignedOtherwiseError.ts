import { ETranslations } from '@shared/locale/ETranslations'
import { KelvraAppError } from '../KelvraAppError'

/** A signature for something else than was asked for, or by another key. Users read what to do, logs the detail. */
export class SignedOtherwiseError extends KelvraAppError {
  constructor(detail: string) {
    super({ message: detail, key: ETranslations.hardware_signed_otherwise, showsMessage: false })
  }
}
