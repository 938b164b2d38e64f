import { KelvraError } from '@shared/errors'

/** The network doesn't take a payment, and never had it. Says why, and what to do, in the user's language. */
export class PaymentRefused extends KelvraError {
  constructor({ message, cause }: { message: string; cause: unknown }) {
    super({ autoToast: true, message })
    this.cause = cause
  }
}
