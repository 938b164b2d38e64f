/*
 * Shows the browser's open tabs in a modal: pinned ones in a strip that scrolls sideways, the
 * others in rows below. Only ids pass through here; each card reads its own tab. Choosing a tab,
 * adding one or closing the last one goes through leaveTo, which sets what the browser shows and
 * then closes the modal. Stored pictures of tabs that are no longer open are removed along the
 * way.
 */
import { useCallback, useEffect, useLayoutEffect, useMemo, useRef } from 'react'
import { useIntl } from 'react-intl'
import {
  ListView,
  Page,
  ScrollView,
  SectionHeader,
  Stack,
  XStack,
  type ListViewHandle,
} from '@components/index'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import {
  useActiveTabId,
  useBrowserDataReadyAtom,
  useBrowserTabActions,
  useDisplayHomePageFlag,
  useWebTabs,
} from '@kit/states/jotai/contexts/discoveryBrowser'
import { splitIntoChunks } from '@shared/helpers/splitIntoChunks'
import { ETranslations } from '@shared/locale/ETranslations'
import { popToDiscoveryHomePage } from '../../components/popToDiscoveryHomePage'
import { withBrowserProvider } from '../../hooks/withBrowserProvider'
import { removeScreenshotsBut } from '../screenshots/tabScreenshots'
import { MobileTabListItem } from './MobileTabListItem'
import { MobileTabListPinnedItem } from './MobileTabListPinnedItem'
import { TabToolBar } from './TabToolBar'
import {
  TAB_LIST_CELL_COUNT_PER_ROW,
  TAB_LIST_HEADER_HEIGHT,
  TAB_LIST_HORIZONTAL_MARGIN,
  TAB_LIST_ITEM_SPACING,
} from './tabListLayout'
import { useTabOptions } from './useTabOptions'

/**
 * An estimate for the list: 170 for the picture and the gaps, plus the header.
 */
const rowHeight = 170 + TAB_LIST_HEADER_HEIGHT
/**
 * Changes when a tab of the row is closed, since the tabs behind it move up.
 */
const keyOfRow = (ids: string[]) => ids.join()

/**
 * Clearing up may fail without harm to the list, so the error is swallowed.
 */
const forgetPicturesBut = (openIds: string[]) => void removeScreenshotsBut(openIds).catch(() => undefined)

/** The ids stay the same list while a page only loads: no row is drawn again for that. */
function useTabIds(isPinned: boolean): string[] {
  const { tabs } = useWebTabs()
  const ids = tabs.filter((tab) => Boolean(tab.isPinned) === isPinned).map(({ id }) => id)
  // The filter makes a new array on each render, so the joined text serves as the key of the memo:
  // "a,b" stays equal while titles change. Ids must therefore hold no comma.
  const text = ids.join()
  // Splitting an empty text would give one empty id, so no tabs needs its own case.
  return useMemo(() => (text ? text.split(',') : []), [text])
}

/** All tabs of the browser. */
function MobileTabListModal() {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation()
  const actions = useBrowserTabActions()
  const { displayHomePage } = useDisplayHomePageFlag()
  const activeTabId = useActiveTabId().activeTabId
  const shownTabId = displayHomePage ? null : activeTabId
  const pinnedIds = useTabIds(true)
  const ids = useTabIds(false)
  const rows = useMemo(() => splitIntoChunks({ items: ids, size: TAB_LIST_CELL_COUNT_PER_ROW }), [ids])

  const [isRestored] = useBrowserDataReadyAtom()
  useEffect(() => {
    // Before the tabs are restored the lists may be empty, and clearing up then would delete the
    // pictures of tabs that are still to come.
    if (isRestored) forgetPicturesBut([...pinnedIds, ...ids])
  }, [isRestored, pinnedIds, ids])

  const list = useRef<ListViewHandle>(null)
  // A ref keeps the value of the first render, so the list scrolls once on opening and not after
  // each change. With two to a row, the fifth tab is in row 2. A pinned active tab, or none, gives
  // -1; that and row 0 need no scrolling.
  const startRow = useRef(rows.findIndex((row) => activeTabId !== null && row.includes(activeTabId)))
  useLayoutEffect(() => {
    if (startRow.current > 0) list.current?.scrollToIndex({ index: startRow.current })
  }, [])

  // With an id that tab is shown, with null the home page. The state is set before the modal is
  // popped, so the right page is already chosen underneath.
  const leaveTo = useCallback(
    (id: string | null) => {
      if (id) actions.current.setCurrentWebTab(id)
      actions.current.setDisplayHomePage(id === null)
      navigation.popStack()
      popToDiscoveryHomePage()
    },
    [actions, navigation],
  )
  // For when no tab is left: there is nothing to list, so all pictures go and the home page comes
  // up.
  const leaveEmpty = useCallback(() => {
    forgetPicturesBut([])
    leaveTo(null)
  }, [leaveTo])
  const closeTab = useCallback(
    (id: string) => {
      const tab = actions.current.getWebTabById(id)
      if (tab) actions.current.closeWebTab(tab)
      // The counts are from the last render, before the tab was closed, so 1 means that it was the
      // last.
      if (pinnedIds.length + ids.length === 1) leaveEmpty()
    },
    [actions, pinnedIds, ids, leaveEmpty],
  )
  const closeAll = async () => {
    await actions.current.closeAllWebTabs()
    // With pinned tabs the modal stays open to show them.
    if (pinnedIds.length === 0) leaveEmpty()
  }
  const showOptions = useTabOptions({ closeTab })
  // Kept as one object so that the memoized cards get equal props and are drawn again only when
  // one of these changes.
  const handlers = useMemo(
    () => ({ activeTabId: shownTabId, onSelectedItem: leaveTo, onLongPress: showOptions }),
    [shownTabId, leaveTo, showOptions],
  )
  // The empty Stack fills the place of a missing card, so that a lone tab in a row of two keeps
  // half the width.
  const renderRow = useCallback(
    ({ item }: { item: string[] }) => (
      <XStack gap={TAB_LIST_ITEM_SPACING} px={TAB_LIST_HORIZONTAL_MARGIN} pb={TAB_LIST_ITEM_SPACING}>
        {item.map((id) => (
          <MobileTabListItem key={id} id={id} onCloseItem={closeTab} {...handlers} />
        ))}
        {item.length < TAB_LIST_CELL_COUNT_PER_ROW && <Stack flex={1} />}
      </XStack>
    ),
    [handlers, closeTab],
  )
  const number = pinnedIds.length + ids.length
  return (
    <Page>
      <Page.Header title={formatMessage({ id: ETranslations.explore_tabs_count }, { number })} />
      <Page.Body>
        {pinnedIds.length > 0 && (
          <Stack pb="$3" flexShrink={0}>
            <SectionHeader title={formatMessage({ id: ETranslations.explore_pinned })} />
            <ScrollView
              horizontal
              showsHorizontalScrollIndicator={false}
              contentContainerStyle={{ gap: TAB_LIST_ITEM_SPACING, px: TAB_LIST_HORIZONTAL_MARGIN }}
            >
              {pinnedIds.map((id) => (
                <MobileTabListPinnedItem key={id} id={id} {...handlers} />
              ))}
            </ScrollView>
          </Stack>
        )}
        <ListView
          ref={list}
          flex={1}
          data={rows}
          renderItem={renderRow}
          keyExtractor={keyOfRow}
          estimatedItemSize={rowHeight}
          showsVerticalScrollIndicator={false}
        />
      </Page.Body>
      <Page.Footer>
        <TabToolBar
          closeAllDisabled={ids.length === 0}
          onAddTab={() => leaveTo(null)}
          onCloseAll={() => void closeAll()}
          onDone={() => navigation.popStack()}
        />
      </Page.Footer>
    </Page>
  )
}

export default withBrowserProvider(MobileTabListModal)
