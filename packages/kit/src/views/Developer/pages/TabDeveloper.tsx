/*
 * Draws the root page of the developer tab: buttons that push other screens of the tab, followed
 * by small test sections that each look after their own state.
 */
import { Button, Page } from '@components/index'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { HomeAccountSelectorProviderMirror } from '@kit/states/jotai/contexts/accountSelector'
import { ETabDeveloperRoutes, type TabDeveloperParamList } from '@shared/routes'
import { AsyncImportTest } from '../sections/AsyncImportTest'
import { ConnectWalletConnectDapp } from '../sections/ConnectWalletConnectDapp'
import { PartContainer } from '../sections/PartContainer'
import { TestRefreshCmp } from '../sections/TestRefreshCmp'

/**
 * TestRefreshCmp is memoized and gets no props, so a redraw of this page alone doesn't draw it
 * again.
 */
function TabDeveloper() {
  const { push } = useAppNavigation<TabDeveloperParamList>()
  return (
    <Page scrollEnabled>
      <Page.Header title="Developer" />
      <Page.Body px="$5" pb="$5" gap="$6">
        <PartContainer title="Pages">
          <Button onPress={() => push(ETabDeveloperRoutes.ComponentsGallery)}>Gallery</Button>
          <Button onPress={() => push(ETabDeveloperRoutes.DevHome)}>Stack navigation</Button>
          <Button onPress={() => push(ETabDeveloperRoutes.SignatureRecord)}>Signature record</Button>
        </PartContainer>
        <ConnectWalletConnectDapp />
        <PartContainer title="Drawn again only with the account">
          <TestRefreshCmp />
        </PartContainer>
        <AsyncImportTest />
      </Page.Body>
    </Page>
  )
}

/**
 * The provider has to sit above the page, because TestRefreshCmp reads the active account from the
 * account selector context.
 */
const TabDeveloperContainer = () => (
  <HomeAccountSelectorProviderMirror>
    <TabDeveloper />
  </HomeAccountSelectorProviderMirror>
)

export default TabDeveloperContainer
