/*
 * Builds the browser's start page from two independent loads, the bookmarks and the server's home
 * page data. The bookmarks decide between the welcome and the bookmark section, while the home
 * page data feeds the banners and the trending sites. A load that failed and one that is late each
 * bring their own notice with a retry, and neither holds up the rest of the page.
 */
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Banner, ScrollView, YStack } from '@components/index'
import { EmptyLoadFailure, EmptyUnanswered } from '@kit/components/Empty'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { useAppEvent } from '@kit/hooks/useAppEvent'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useIsLate } from '@kit/hooks/useIsLate'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { mergeCustomDapps } from '@shared/constants/customDapps'
import { ANSWER_PATIENCE_MS } from '@shared/constants/polling'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { ETranslations } from '@shared/locale/ETranslations'
import { EDAppConnectionModal, EModalRoutes } from '@shared/routes'
import { useBannerData } from './banner/useBannerData'
import { BookmarksSection } from './bookmarks/BookmarksSection'
import { TrendingSection } from './trending/TrendingSection'
import { Welcome } from './welcome/Welcome'

const loadBookmarks = () => backgroundApiProxy.serviceDiscovery.getBookmarkData({ generateIcon: true })

/** Null if the server doesn't answer. The rest of the page does without it. */
const loadHomePage = () => backgroundApiProxy.serviceDiscovery.fetchDiscoveryHomePageData().catch(() => null)

/**
 * Needs neither of the loads, so the connections can be reached even while the server is silent.
 */
function ConnectedSitesRow() {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation()
  const show = () =>
    navigation.pushModal(EModalRoutes.DAppConnectionModal, { screen: EDAppConnectionModal.ConnectionList })
  return (
    <ListItem
      icon="LinkOutline"
      title={formatMessage({ id: ETranslations.dapp_connected_sites })}
      drillIn
      mx={0}
      bg="$bgSubdued"
      onPress={show}
      testID="dashboard-connected-sites"
    />
  )
}

/** What the browser shows while no site is open. */
export function Dashboard() {
  // Until the bookmarks are read, `result` is undefined and neither Welcome nor the section is
  // shown: an unread list must not pass for an empty one.
  const bookmarks = usePromiseResult(loadBookmarks, [])
  // Reloading also swaps the sections: once the last bookmark is gone, the length is 0 and Welcome
  // takes over.
  useAppEvent(EAppEventBusNames.RefreshBookmarkList, () => void bookmarks.run())
  // Three states have to be told apart: undefined is no answer yet, null is a failure caught in
  // loadHomePage, and anything else is the data. A mere check for falsiness would mix up the first
  // two.
  const homePage = usePromiseResult(loadHomePage, [], { revalidateOnReconnect: true })
  // Those that come with the app wait for nobody.
  const isLate = useIsLate(homePage.result === undefined, ANSWER_PATIENCE_MS)
  // Both null and undefined become empty lists here, so the sections below needn't know of
  // failures.
  const { banners = [], trending = [] } = homePage.result ?? {}
  const { data: shownBanners, hasActiveBanners, closeBanner } = useBannerData(banners)

  return (
    <ScrollView flex={1} contentContainerStyle={{ alignItems: 'center', px: '$5', pt: '$3', pb: '$8' }}>
      <YStack width="100%" maxWidth={960} gap="$6">
        {hasActiveBanners && (
          <Banner
            data={shownBanners}
            height={120}
            borderRadius="$4"
            showCloseButton
            onBannerClose={closeBanner}
          />
        )}
        {bookmarks.result?.length === 0 && <Welcome dapps={mergeCustomDapps(trending)} />}
        {bookmarks.result && bookmarks.result.length > 0 && <BookmarksSection bookmarks={bookmarks.result} />}
        <TrendingSection data={trending} isLoading={homePage.result === undefined && !isLate} />
        {homePage.result === null && <EmptyLoadFailure onRetry={() => homePage.run()} />}
        {isLate && <EmptyUnanswered onPressRetry={() => homePage.run()} />}
        <ConnectedSitesRow />
      </YStack>
    </ScrollView>
  )
}
