/*
 * Connects the provider manager page to the swap store named by the route. Only isBridge is handed
 * on as a prop.
 */
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { SwapProviderMirror } from '@kit/states/jotai/contexts/swap'
import type { EModalSwapRoutes, ModalSwapParamList } from '@shared/routes/modals/EModalSwapRoutes'
import { SwapProviderManagerPage } from '../providers/SwapProviderManagerPage'

export default function SwapProviderManager() {
  const { params } = useAppRoute<ModalSwapParamList, EModalSwapRoutes.SwapProviderManager>()
  return (
    <SwapProviderMirror storeName={params.storeName}>
      <SwapProviderManagerPage isBridge={params.isBridge} />
    </SwapProviderMirror>
  )
}
