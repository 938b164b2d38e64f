/*
 * Shows the network list on the swap store named by the route. The list gets all the route's
 * params, the store name among them.
 */
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { SwapProviderMirror } from '@kit/states/jotai/contexts/swap'
import type { EModalSwapRoutes, ModalSwapParamList } from '@shared/routes/modals/EModalSwapRoutes'
import { SwapNetworkList } from '../tokens/SwapNetworkList'

export default function SwapNetworkSelect() {
  const { params } = useAppRoute<ModalSwapParamList, EModalSwapRoutes.SwapNetworkSelect>()
  return (
    <SwapProviderMirror storeName={params.storeName}>
      <SwapNetworkList {...params} />
    </SwapProviderMirror>
  )
}
