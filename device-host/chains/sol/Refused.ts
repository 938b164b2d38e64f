/*
 * An error for a transaction that was turned down. It keeps the outcome, so that the answer can
 * carry logs and fee, and gives a bad signature its own code.
 */
import { ServerError } from '../../services/ServerError'
import type { Outcome } from './readOutcome'

/** The node didn't take a transaction: it would fail. */
export class Refused extends ServerError {
  readonly outcome: Outcome

  constructor(outcome: Outcome) {
    const isUnsigned = outcome.failure?.err === 'SignatureFailure'
    super({
      code: isUnsigned ? -32003 : -32002,
      message: isUnsigned
        ? 'Transaction signature verification failure'
        : `Transaction simulation failed: ${outcome.failure?.message}`,
    })
    this.outcome = outcome
  }
}
