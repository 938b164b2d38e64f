import { ESwapFetchCancelCause } from '@shared/enums/swap'

/** Of one kind of request only the newest counts: it ends the one before, which rejects with a cause of its own. */
export class LatestRequest {
  private controller: AbortController | undefined

  constructor(private readonly cancellation: { message: string; cause: ESwapFetchCancelCause }) {}

  async run<Result>(request: (signal: AbortSignal) => Promise<Result>): Promise<Result> {
    this.abort()
    const controller = new AbortController()
    this.controller = controller
    const [outcome] = await Promise.allSettled([request(controller.signal)])
    // An answer that came all the same is outdated, too.
    if (controller.signal.aborted) {
      const { message, cause } = this.cancellation
      throw new Error(message, { cause })
    }
    if (outcome.status === 'rejected') throw outcome.reason
    return outcome.value
  }

  abort(): void {
    this.controller?.abort()
  }
}

/** Whether a request only failed because a newer one took its place, or nobody wants its answer any more. */
export const checkIsOutdated = (error: unknown): boolean =>
  error instanceof Error && Object.values<unknown>(ESwapFetchCancelCause).includes(error.cause)
