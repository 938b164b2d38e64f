import type { SwapStoreParams } from '@shared/routes/modals/EModalSwapRoutes'

/** Leads to the orders that wait for their price. */
export function LimitOrderOpenItem(_props: SwapStoreParams) {
  return null
}
