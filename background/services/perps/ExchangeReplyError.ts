import { KelvraAppError } from '@shared/errors'
import { describeStatus } from '@shared/errors/describeStatus'

/** The exchange answered, but not with what was asked for. */
export class ExchangeReplyError extends KelvraAppError {
  readonly status: number

  constructor({ status, text }: { status: number; text: string }) {
    const message = `The exchange answered ${status}: ${text.slice(0, 200)}`
    super({ message, key: describeStatus(status), code: status })
    this.status = status
  }
}
