import { Page } from '@components/index'
import { TabPageHeader } from '@kit/components/TabPageHeader'
import { useToDetailPage } from '@kit/hooks/useToDetailPage'
import { EAccountSelectorSceneName } from '@shared/enums/accountSelectorSceneName'
import { ETabRoutes } from '@shared/routes'
import { MarketHomeV2 } from '../MarketHomeV2/MarketHomeV2'

export default function MarketHome() {
  const openToken = useToDetailPage()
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
