/*
 * Keeps the pages of the tabs shown so far in one layer and lets the user see the current one
 * between the browser's bars. The shown tab is derived from the browser's state, its id joins the
 * list of loaded ones, and each of these gets a MobileBrowserContent. Leaving the browser hides
 * the layer and doesn't unmount it. The provider stands around Sites because the hooks in there
 * read the browser's state.
 */
import { useLayoutEffect, useState } from 'react'
import {
  Stack,
  useIsNativeTablet,
  useMedia,
  useOrientation,
  useTabBarHeight,
  YStack,
} from '@components/index'
import { useCanShowSites } from '@kit/hooks/useCanShowSites'
import {
  DiscoveryBrowserProviderMirror,
  useActiveTabId,
  useDisplayHomePageFlag,
  useWebTabDataById,
  useWebTabs,
} from '@kit/states/jotai/contexts/discoveryBrowser'
import { BrowserBar, BrowserBottomBar } from './BrowserBar'
import { MobileBrowserContent } from './MobileBrowserContent'
import { useBackThroughSite } from './useBackThroughSite'
import { useFollowedAccount } from './useFollowedAccount'
import { useOneWayBack } from './useOneWayBack'
import { useNotifyTabBarDisplay } from './useNotifyTabBarDisplay'

export type OpenSitesProps = {
  /** One of the browser's tabs is chosen in the tab bar. */
  isInBrowser: boolean
  /** Told whether the pages beneath are covered. */
  onCover: (isCovered: boolean) => void
}

/**
 * Undefined stands for "no site": while the first page is displayed, for a tab of another type
 * than normal, and for one without a url.
 */
function useShownTab() {
  const { activeTabId } = useActiveTabId()
  const { displayHomePage } = useDisplayHomePageFlag()
  const { tab } = useWebTabDataById(activeTabId)
  return !displayHomePage && tab?.type === 'normal' && tab.url ? tab : undefined
}

/** In the order in which they were first shown: a frame that is moved within the page loads anew. */
function useLoadedTabs(shownId?: string): string[] {
  const open = new Set(useWebTabs().tabs.map(({ id }) => id))
  const [loaded, setLoaded] = useState<string[]>([])
  const isMissing = shownId !== undefined && !loaded.includes(shownId)
  // State set while rendering makes React render again at once, and isMissing ends that, as the id
  // is in the list by then. With a and b loaded, b closed and c shown, the list becomes a, c.
  if (isMissing) setLoaded([...loaded.filter((id) => open.has(id)), shownId])
  // Filtered here as well, since the state itself drops closed tabs only when another one is
  // added.
  return loaded.filter((id) => open.has(id))
}

function Sites({ isInBrowser, onCover }: OpenSitesProps) {
  const tab = useShownTab()
  const loaded = useLoadedTabs(tab?.id)
  // Before there is a site that would wait for it.
  const canShow = useCanShowSites()
  const isShown = isInBrowser && tab !== undefined
  const { gtMd } = useMedia()
  const tabBarHeight = useTabBarHeight()
  const isLandscape = useOrientation()
  // The hook stands before the && so that it runs at each render; the other way round it would be
  // skipped in portrait.
  const keepsTabBar = useIsNativeTablet() && isLandscape

  useNotifyTabBarDisplay(isShown)
  useBackThroughSite(isShown ? tab : undefined)
  useFollowedAccount(isShown ? tab.url : undefined)
  // Depends on the tab alone, unlike the three calls above, so it doesn't change when the user
  // goes to another of the app's tabs.
  useOneWayBack(tab !== undefined)
  const isCovering = isShown && !keepsTabBar
  // A layout effect runs before the browser paints, so the pages beneath hear of the change
  // without a frame in between.
  useLayoutEffect(() => onCover(isCovering), [isCovering, onCover])

  return (
    <YStack
      position="absolute"
      inset={0}
      bottom={keepsTabBar ? tabBarHeight : 0}
      inert={!isShown}
      contentVisibility={isShown ? undefined : 'hidden'}
    >
      <YStack flex={1} pt="env(safe-area-inset-top)" bg="$bgApp">
        {tab && <BrowserBar tab={tab} />}
        <Stack flex={1}>
          {loaded.map((id) => (
            <MobileBrowserContent key={id} id={id} isCurrent={isShown && id === tab.id} canShow={canShow} />
          ))}
        </Stack>
        {tab && !gtMd && <BrowserBottomBar tab={tab} />}
      </YStack>
    </YStack>
  )
}

const OpenSites = (props: OpenSitesProps) => (
  <DiscoveryBrowserProviderMirror>
    <Sites {...props} />
  </DiscoveryBrowserProviderMirror>
)
export default OpenSites
