import { KelvraAppError } from '@shared/errors'
import type { PerpsFailure } from '@shared/perps/failures'

/** `readPerpsFailure` reads it, also out of an error that was made from this one. */
export class PerpsExchangeError extends KelvraAppError {
  readonly failure: PerpsFailure

  constructor(failure: PerpsFailure) {
    super({ message: failure.notice, data: { perpsFailure: failure } })
    this.failure = failure
  }
}
