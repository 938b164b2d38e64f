import type { SwapQuoteResult } from '@shared/types/swapQuoteResult'

/** One step of a streamed quote request: how many quotes will come, some of them, or that no more will. */
export type SwapQuoteEvent = {
  /** Names the request. Events of an older one no longer count. */
  eventId: string
} & (
  | { type: 'count'; count: number }
  | { type: 'quotes'; quotes: SwapQuoteResult[] }
  | { type: 'end'; errorMessage?: string }
)
