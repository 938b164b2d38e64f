/*
 * Draws the button that shows the number of open tabs, with a mark when a site among them has a
 * request waiting. A press first takes a picture of the page on show, then opens the list of tabs,
 * where that picture stands on the tab's card. The order matters, as the list would cover the
 * page.
 */
import { useRef } from 'react'
import { useIntl } from 'react-intl'
import { focusRing, SizableText, Stack } from '@components/index'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import {
  useActiveTabIdAtom,
  useDisplayHomePageAtom,
  useWebTabsAtom,
} from '@kit/states/jotai/contexts/discoveryBrowser'
import { ETranslations } from '@shared/locale/ETranslations'
import { EDiscoveryModalRoutes, EModalRoutes } from '@shared/routes'
import { useTakeScreenshot } from '../screenshots/useTakeScreenshot'
import { AskingMark, useAskingText } from './AskingMark'

/** How many tabs there are, and the way to their list. */
export function TabCountButton({ testID }: { testID?: string }) {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation()
  const [isHomeShown] = useDisplayHomePageAtom()
  const [{ tabs }] = useWebTabsAtom()
  const [activeTabId] = useActiveTabIdAtom()
  const asks = useAskingText(tabs)
  const takeScreenshot = useTakeScreenshot(activeTabId)
  // A ref and not state, because it must hold at once: a second press while the picture is being
  // taken would otherwise open a second list.
  const isOpening = useRef(false)
  // On the home page without tabs there is nothing to count. The check stands below the hooks,
  // which must run on each render.
  if (isHomeShown && tabs.length === 0) return null

  const open = async () => {
    if (isOpening.current) return
    isOpening.current = true
    // The home page is no tab and needs no picture. A failed picture must not keep the user from
    // the list.
    if (!isHomeShown) await takeScreenshot().catch(() => undefined)
    isOpening.current = false
    navigation.pushModal(EModalRoutes.DiscoveryModal, { screen: EDiscoveryModalRoutes.MobileTabList })
  }
  const name = formatMessage({ id: ETranslations.explore_tabs_count }, { number: tabs.length })
  return (
    <Stack
      role="button"
      focusVisibleStyle={focusRing}
      aria-label={asks ? `${name}, ${asks}` : name}
      testID={testID}
      width={44}
      height={44}
      alignItems="center"
      justifyContent="center"
      borderRadius="$full"
      hoverStyle={{ bg: '$bgHover' }}
      pressStyle={{ bg: '$bgActive' }}
      onPress={open}
    >
      <Stack
        width={22}
        height={22}
        alignItems="center"
        justifyContent="center"
        borderWidth={2}
        borderColor="$icon"
        borderRadius="$1.5"
      >
        <SizableText size="$bodySmMedium" fontVariant="tabular-nums" userSelect="none">
          {tabs.length}
        </SizableText>
      </Stack>
      {asks && <AskingMark position="absolute" top={8} right={8} />}
    </Stack>
  )
}
