/*
 * Shows the market under its tab header, opens a token's detail page when an item is pressed, and
 * announces on the event bus when the user arrives at the tab. A ref carries the last focus state
 * from one listener call to the next without causing a render.
 */
import { useRef } from 'react'
import { Page } from '@components/index'
import { TabPageHeader } from '@kit/components/TabPageHeader'
import { useListenTabFocusState } from '@kit/hooks/useListenTabFocusState'
import { useToDetailPage } from '@kit/hooks/useToDetailPage'
import { EAccountSelectorSceneName } from '@shared/enums/accountSelectorSceneName'
import { EEnterWay } from '@shared/enums/enterWay'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { ETabRoutes } from '@shared/routes'
import { MarketHomeV2 } from '../MarketHomeV2/MarketHomeV2'

export default function MarketHome() {
  const openToken = useToDetailPage()
  const isInFront = useRef(false)
  useListenTabFocusState(ETabRoutes.Market, (isFocused) => {
    // Only a change from away to focused counts: calls with true, true, false, true emit twice.
    if (isFocused && !isInFront.current) {
      void appEventBus.emit(EAppEventBusNames.MarketHomePageEnter, { from: EEnterWay.HomeTab })
    }
    // Stored after the check, which needs the previous value.
    isInFront.current = isFocused
  })
  return (
    <Page fullPage>
      <TabPageHeader sceneName={EAccountSelectorSceneName.home} tabRoute={ETabRoutes.Market} />
      <MarketHomeV2
        onItemPress={({ address, networkId, isNative }) =>
          openToken({ tokenAddress: address, networkId, isNative })
        }
      />
    </Page>
  )
}
