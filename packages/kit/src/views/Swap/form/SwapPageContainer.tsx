import { Page } from '@components/index'
import { TabPageHeader } from '@kit/components/TabPageHeader'
import { EAccountSelectorSceneName } from '@shared/enums/accountSelectorSceneName'
import { ETabRoutes } from '@shared/routes'
import { SwapMainLandWithPageType } from './SwapMainLandWithPageType'

/** The tab's page: whose account pays, and the form. */
export function SwapPageContainer() {
  return (
    <Page fullPage scrollEnabled>
      <TabPageHeader sceneName={EAccountSelectorSceneName.swap} tabRoute={ETabRoutes.Swap} />
      <SwapMainLandWithPageType />
    </Page>
  )
}
