import type { SwapStoreParams } from '@shared/routes/modals/EModalSwapRoutes'

/** The ways from the form to the history and to its settings. */
export function SwapHeaderRightActionContainer(_props: SwapStoreParams) {
  return null
}
