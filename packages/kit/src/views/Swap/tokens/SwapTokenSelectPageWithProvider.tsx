/*
 * Takes the storeName from the route's params to choose the swap store the page runs in, and
 * spreads the same params into the page as its props.
 */
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { SwapProviderMirror } from '@kit/states/jotai/contexts/swap'
import type { EModalSwapRoutes, ModalSwapParamList } from '@shared/routes/modals/EModalSwapRoutes'
import { SwapTokenSelectPage } from './SwapTokenSelectPage'

/** What is picked lands in the form that asked. */
export function SwapTokenSelectPageWithProvider() {
  const { params } = useAppRoute<ModalSwapParamList, EModalSwapRoutes.SwapTokenSelect>()
  return (
    <SwapProviderMirror storeName={params.storeName}>
      <SwapTokenSelectPage {...params} />
    </SwapProviderMirror>
  )
}
