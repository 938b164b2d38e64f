import { KelvraError } from '@shared/errors'

/** Neither the answer to a payment came, nor one to the question what became of it. */
export class SendOutcomeUnknown extends KelvraError {
  constructor({ cause }: { cause: unknown }) {
    super({
      message:
        'The connection broke off, so it isn’t known yet whether this was sent. Check your history before you send it again.',
      autoToast: true,
    })
    this.cause = cause
  }
}
