/*
 * Stacks several forms of the tab page header on one gallery page: home, a home opened for an
 * account by URL, and the market tab with its own items. Below them stand the navigation, language
 * and download parts by themselves, so they can be looked at outside a header.
 */
import { XStack, YStack } from '@components/index'
import { HeaderLeftCloseButton } from '@kit/components/HeaderLeftCloseButton/HeaderLeftCloseButton'
import {
  DownloadButton,
  HeaderNavigation,
  LanguageButton,
  TabPageHeader,
} from '@kit/components/TabPageHeader'
import { EAccountSelectorSceneName } from '@shared/enums/accountSelectorSceneName'
import { ETabRoutes } from '@shared/routes'
import { Layout } from '@components/gallery/Layout'

const { home, homeUrlAccount } = EAccountSelectorSceneName
/**
 * Given to the navigation without a selected key or a handler.
 */
const tabs = [
  { key: 'market', label: 'Market' },
  { key: 'swap', label: 'Swap' },
]

/**
 * The first two headers differ only in their scene. The third sets its side items, and its right
 * side is an explicit null, which is not the same as the absent prop of the other two.
 */
function Demo() {
  return (
    <YStack gap="$4" mx={-20}>
      <TabPageHeader sceneName={home} tabRoute={ETabRoutes.Home} />
      <TabPageHeader sceneName={homeUrlAccount} tabRoute={ETabRoutes.Home} />
      <TabPageHeader
        sceneName={home}
        tabRoute={ETabRoutes.Market}
        customHeaderLeftItems={<HeaderLeftCloseButton />}
        customHeaderRightItems={null}
      />
      <XStack px="$5" gap="$5" alignItems="center">
        <HeaderNavigation items={tabs} />
        <LanguageButton />
        <DownloadButton />
      </XStack>
    </YStack>
  )
}

const TabPageHeaderStory = () => (
  <Layout
    componentName="TabPageHeader"
    getFilePath={() => 'packages/kit/src/gallery/stories/TabPageHeader.tsx'}
    elements={[{ title: '', element: Demo }]}
  />
)

export default TabPageHeaderStory
