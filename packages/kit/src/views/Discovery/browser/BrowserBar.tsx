/*
 * Draws the controls for one browser tab: the bar with the address, and a bottom bar for phones.
 * What they show comes from the `tab` prop, while presses reach the page through the webview found
 * by the tab's id. On wide screens `BrowserBar` holds the stepping and tab buttons itself; on
 * narrow ones it leaves them to `BrowserBottomBar`. That one doesn't look at the width, so whoever
 * renders it has to.
 */
import { useIntl } from 'react-intl'
import { focusRing, IconButton, Stack, useMedia, XStack, type IconButtonProps } from '@components/index'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useBrowserTabActions } from '@kit/states/jotai/contexts/discoveryBrowser'
import { getWebviewWrapperRef } from '@kit/utils/browser/webviewRefs'
import { safeParseURL } from '@shared/links/safeParseURL'
import { ETranslations } from '@shared/locale/ETranslations'
import { EDiscoveryModalRoutes, EModalRoutes } from '@shared/routes'
import type { WebTab } from '@shared/types/webTab'
import { TabCountButton } from '../modals/tabList/TabCountButton'
import HeaderRightToolBar from '../toolbar/HeaderRightToolBar'
import { LoadingLine } from './LoadingLine'
import { RefreshButton } from './RefreshButton'
import { SiteBar, SiteBarAddress } from './SiteBar'
import { SiteHost } from './SiteHost'
import { SiteInfo } from './SiteInfo'

type BarProps = { tab: WebTab }

/** Where the tab is. A press lets the user go elsewhere. */
function AddressField({ tab: { id, url, displayUrl } }: BarProps) {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation()
  // An empty `displayUrl` falls back to `url`. The host is taken from the result:
  // 'about:blank#name' has none, so it is cut at the '#' and shown as 'about:blank'.
  const address = displayUrl || url
  // A site's blank page may have any other site's name behind its address.
  const host = safeParseURL(address)?.host || address.split(/[?#]/)[0]
  // Hands over the full address and not the shortened `host`, along with the tab's id so that the
  // search knows which tab it was opened from.
  const search = () =>
    navigation.pushModal(EModalRoutes.DiscoveryModal, {
      screen: EDiscoveryModalRoutes.SearchModal,
      params: { url: address, tabId: id, useCurrentWindow: true },
    })
  return (
    <SiteBarAddress>
      <SiteInfo url={address} host={host} />
      <XStack
        role="button"
        aria-label={`${host}, ${formatMessage({ id: ETranslations.browser_search_or_address })}`}
        flex={1}
        minWidth={0}
        alignItems="center"
        minHeight={40}
        borderRadius="$full"
        focusVisibleStyle={{ ...focusRing, outlineOffset: -2 }}
        hitSlop={{ top: 2, bottom: 2 }}
        onPress={search}
        testID="browser-bar-address"
      >
        <SiteHost host={host} />
      </XStack>
      <RefreshButton onRefresh={() => getWebviewWrapperRef(id)?.innerRef.reload()} />
    </SiteBarAddress>
  )
}

/**
 * `name` is a translation id that becomes the `title`. The props are spread last and would win
 * over what is set before them, which is why `variant` and `title` are left out of the type;
 * `iconColor` can still be replaced.
 */
const BarButton = (props: Omit<IconButtonProps, 'variant' | 'title'> & { name: ETranslations }) => (
  <IconButton
    variant="tertiary"
    iconColor="$icon"
    title={useIntl().formatMessage({ id: props.name })}
    {...props}
  />
)

function SteppingButtons({ tab: { id, canGoBack, canGoForward } }: BarProps) {
  // Back and forward look the webview up at the press and not at render, so they reach the one
  // that exists by then; without one, nothing happens. Home doesn't touch the webview but goes
  // through these actions.
  const actions = useBrowserTabActions()
  return (
    <>
      <BarButton
        icon="ChevronLeftOutline"
        name={ETranslations.global_back}
        disabled={!canGoBack}
        onPress={() => getWebviewWrapperRef(id)?.innerRef.goBack()}
        testID="browser-bar-back"
      />
      <BarButton
        icon="ChevronRightOutline"
        name={ETranslations.browser_forward}
        disabled={!canGoForward}
        onPress={() => getWebviewWrapperRef(id)?.innerRef.goForward()}
        testID="browser-bar-forward"
      />
      <BarButton
        icon="CompassOutline"
        name={ETranslations.browser_home}
        onPress={() => actions.current.setDisplayHomePage(true)}
        testID="browser-bar-home"
      />
    </>
  )
}

const Tabs = () => <TabCountButton testID="browser-bar-tabs" />

export function BrowserBar({ tab }: BarProps) {
  // Decides about both button groups at once, so that they don't appear in the top bar and the
  // bottom bar together.
  const { gtMd } = useMedia()
  return (
    <SiteBar testID="browser-bar">
      {gtMd && (
        <XStack gap="$1">
          <SteppingButtons tab={tab} />
        </XStack>
      )}
      <AddressField tab={tab} />
      <HeaderRightToolBar />
      {gtMd && <Tabs />}
      {tab.loading && <LoadingLine />}
    </SiteBar>
  )
}

/** On phones the buttons lie under the thumb. */
export const BrowserBottomBar = ({ tab }: BarProps) => (
  <Stack borderTopWidth={1} borderColor="$borderSubdued" pb="env(safe-area-inset-bottom)">
    <XStack alignItems="center" justifyContent="space-around" px="$2" py="$1">
      <SteppingButtons tab={tab} />
      <Tabs />
    </XStack>
  </Stack>
)
