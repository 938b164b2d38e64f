import type { SwapStoreParams } from '@shared/routes/modals/EModalSwapRoutes'

/** Who receives, where that may be somebody else. */
export function RecipientRow(_props: SwapStoreParams) {
  return null
}
