import { ensureRunOnBackground } from '@shared/helpers/ensureRunOnBackground'

ensureRunOnBackground()

/** Kept while the background runs. */
export const hyperLiquidCache = {
  /** The newest prices, by coin. */
  allMids: { mids: {} } as { mids: Record<string, string> },
  /** By address, what the exchange has confirmed. It doesn't take it back. */
  activatedUser: {} as Record<string, boolean>,
  referrerCodeSetDone: {} as Record<string, boolean>,
  /** By address, whose trading key was approved since the start: our server was told. */
  reportedUser: {} as Record<string, boolean>,
}
