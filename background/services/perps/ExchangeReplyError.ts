import { KelvraAppError } from '@shared/errors'

/** The exchange answered, but not with what was asked for. */
export class ExchangeReplyError extends KelvraAppError {
  readonly status: number

  constructor({ status, text }: { status: number; text: string }) {
    super({ message: `The exchange answered ${status}: ${text.slice(0, 200)}`, code: status })
    this.status = status
  }
}
