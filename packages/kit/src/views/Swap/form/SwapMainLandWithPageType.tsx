import { EPageType } from '@components/index'
import { SwapProviderMirror } from '@kit/states/jotai/contexts/swap'
import type { SwapInitParams } from '../hooks/useSwapNetworksAndDefaultTokens'
import { SwapMainLoad } from './SwapMainLoad'

/** The form of the tab, or one of its own above other pages. */
export function SwapMainLandWithPageType({ pageType, ...params }: SwapInitParams & { pageType?: EPageType }) {
  const isModalPage = pageType === EPageType.modal
  return (
    <SwapProviderMirror storeName={isModalPage ? 'swapModal' : 'swap'}>
      <SwapMainLoad {...params} isModalPage={isModalPage} />
    </SwapProviderMirror>
  )
}
