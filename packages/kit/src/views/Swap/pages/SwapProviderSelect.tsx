/*
 * Connects the provider choice to the swap store named by the route. The page gets no props, so
 * the store name is the one thing passed on from here.
 */
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { SwapProviderMirror } from '@kit/states/jotai/contexts/swap'
import type { EModalSwapRoutes, ModalSwapParamList } from '@shared/routes/modals/EModalSwapRoutes'
import { SwapProviderSelectPage } from '../providers/SwapProviderSelectPage'

/** What is picked counts for the form that asked. */
export default function SwapProviderSelectModal() {
  const { params } = useAppRoute<ModalSwapParamList, EModalSwapRoutes.SwapProviderSelect>()
  return (
    <SwapProviderMirror storeName={params.storeName}>
      <SwapProviderSelectPage />
    </SwapProviderMirror>
  )
}
