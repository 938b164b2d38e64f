import type { SwapQuoteResult } from '@shared/types/swapQuoteResult'

/** What the swap server made of a quote that the user took. */
export type SwapBuildResult = {
  /** The quote as it was built. */
  result: SwapQuoteResult
  /** The contract call to send; a text on chains whose transactions are one. */
  tx?: string | { to: string; data: string; value: string }
  /** The payment that brings the coins to the provider; amounts are in token units. */
  deposit?: { to: string; amount: string; memo?: string }
  /** Names the order to whoever asks about it later. */
  orderId?: string
  /** Goes back to the server unchanged with questions about the order. */
  ctx?: unknown
  swftOrder?: { orderId: string }
  changellyOrder?: { orderId: string }
  OKXTxObject?: Record<string, unknown>
}
