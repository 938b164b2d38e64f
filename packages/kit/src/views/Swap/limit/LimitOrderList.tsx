import type { SwapStoreParams } from '@shared/routes/modals/EModalSwapRoutes'

/** The account's limit orders, the newest first. */
export function LimitOrderList(_props: SwapStoreParams) {
  return null
}
