/*
 * Drives the browser's tabs, addresses, bookmarks and history through the hooks that its pages
 * use, and checks both what they show and what is stored. A test seeds the records, starts the
 * app, acts inside `act` and then compares. Rendering replaces `app.current`, so state has to be
 * read from it anew after each step, while actions taken from it once stay usable. Stores and
 * background services are used as they are imported, with spies on the toasts.
 */
import { act, cleanup, renderHook, waitFor } from '@testing-library/react'
import type { ReactNode } from 'react'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Toast } from '@components/index'
import HandleRebuildBrowserData from '@kit/provider/Container/browser/HandleRebuildBrowserData'
import { webviewRefs } from '@kit/utils/browser/webviewRefs'
import type { WebTab } from '@shared/types/webTab'
import { JotaiContextRootProviders } from '../../JotaiContextRootProviders'
import {
  MaximumNumberOfTabs,
  useActiveTabId,
  useBrowserAction,
  useBrowserBookmarkAction,
  useBrowserDataReadyAtom,
  useBrowserTabActions,
  useDisplayHomePageFlag,
  useWebTabs,
  DiscoveryBrowserProviderMirror,
} from '.'

const { serviceDiscovery, serviceSetting, simpleDb } = backgroundApiProxy

/**
 * The number gives id, address and title, so 2 makes `t2` with 'Site 2'; `changes` come last and
 * win.
 */
const storedTab = (id: number, changes: Partial<WebTab> = {}): WebTab => ({
  id: `t${id}`,
  url: `https://s${id}.example/`,
  title: `Site ${id}`,
  type: 'normal',
  timestamp: 1,
  ...changes,
})

/** The app from its start on, as a page of the browser sees it. */
function startApp() {
  // One hook reads everything, so that all fields of `app.current` come from the same render.
  const { result } = renderHook(
    () => ({
      tabs: useWebTabs().tabs,
      urls: useWebTabs().tabs.map(({ url }) => url),
      active: useActiveTabId().activeTabId,
      isHome: useDisplayHomePageFlag().displayHomePage,
      isReady: useBrowserDataReadyAtom()[0],
      tabActions: useBrowserTabActions().current,
      browser: useBrowserAction().current,
      bookmarks: useBrowserBookmarkAction().current,
    }),
    {
      // The root providers and the component that rebuilds the browser's data stand beside the
      // page, not around it; the page reaches the store through the mirror.
      wrapper: ({ children }: { children: ReactNode }) => (
        <>
          <JotaiContextRootProviders />
          <HandleRebuildBrowserData />
          <DiscoveryBrowserProviderMirror>{children}</DiscoveryBrowserProviderMirror>
        </>
      ),
    },
  )
  return result
}

async function startAppWith(tabs: WebTab[]) {
  // The records have to be there before the start, which is when the app reads them.
  await simpleDb.browserTabs.setRawData({ tabs })
  const app = startApp()
  // Without this wait a test could act while the stored tabs are still on their way.
  await waitFor(() => expect(app.current.isReady).toBe(true))
  return app
}

const readStored = async () => (await simpleDb.browserTabs.getRawData())?.tabs

beforeEach(() => {
  vi.spyOn(Toast, 'message').mockReturnValue(undefined)
})

// The app is unmounted before the records are cleared, so that it can't write into the next test's
// storage. Real timers return before the awaited call, which might otherwise wait for a clock that
// stands still.
afterEach(async () => {
  cleanup()
  vi.restoreAllMocks()
  vi.useRealTimers()
  // Emptied key by key, because other modules hold this same object.
  for (const id of Object.keys(webviewRefs)) delete webviewRefs[id]
  await serviceDiscovery.clearDiscoveryPageData()
})

it('brings the tabs back once, before the first site opens, and keeps what changes', async () => {
  await simpleDb.browserTabs.setRawData({
    tabs: [storedTab(1, { displayUrl: 'https://s1.example/deep', customTitle: 'Mine', isPinned: true })],
  })
  const app = startApp()
  // Called without waiting for `isReady`: the action itself has to let the stored tabs come back
  // first, or the new one wouldn't stand second.
  await act(async () => void (await app.current.browser.gotoSite({ url: 'new.example' })))
  // The stored tab returns at its `displayUrl`, the page last shown, and the typed name gets a
  // scheme.
  expect(app.current.urls).toEqual(['https://s1.example/deep', 'https://new.example'])
  expect([app.current.active, app.current.isHome]).toEqual([app.current.tabs[1]?.id, false])

  const [first, second] = app.current.tabs
  act(() => app.current.tabActions.setWebTabData({ id: second?.id ?? '', customTitle: 'New', loading: true }))
  // Storing lags behind the state, hence the polling. `loading` describes a running page and must
  // not be stored.
  await waitFor(async () => expect(await readStored()).toMatchObject([first, { customTitle: 'New' }]))
  expect((await readStored())?.[1]).not.toHaveProperty('loading')

  // Unmounting and starting again stands in for a restart of the app.
  cleanup()
  const next = startApp()
  await waitFor(() =>
    expect(next.current.tabs.map(({ customTitle }) => customTitle)).toEqual(['Mine', 'New']),
  )
})

it('holds the limit on every road, and a site opens one tab at a time', async () => {
  const message = vi.spyOn(Toast, 'message')
  // 99 - 1 = 98 tabs, `t0` to `t97`, so that exactly one more fits.
  const all = Array.from({ length: MaximumNumberOfTabs - 1 }, (_, id) => storedTab(id))
  const app = await startAppWith(all)
  act(() => app.current.tabActions.setCurrentWebTab('t0'))
  const openWindow = (id: string) =>
    act(() => app.current.browser.onNavigation({ id, url: 'https://popup.example/', isNewWindow: true }))
  openWindow('t0')
  // The browser's first page is in front.
  expect(app.current.tabs).toHaveLength(MaximumNumberOfTabs - 1)
  act(() => app.current.tabActions.setDisplayHomePage(false))
  openWindow('t0')
  // The tab just opened is in front now, so this request comes from one behind it and is ignored,
  // without a message about the limit.
  openWindow('t0')
  expect(app.current.tabs).toHaveLength(MaximumNumberOfTabs)
  // A new window must leave the address of the tab that asked for it alone.
  expect(app.current.tabs.find(({ id }) => id === 't0')).toMatchObject({ url: 'https://s0.example/' })
  expect(message).not.toHaveBeenCalled()

  openWindow(app.current.active ?? '')
  await act(async () => {
    await app.current.browser.gotoSite({ url: 'more.example' })
    await app.current.tabActions.addBlankWebTab()
    app.current.browser.handleOpenWebSite({
      webSite: { url: 'more.example' },
      navigation: { switchTab: () => undefined },
      shouldPopNavigation: false,
    })
  })
  // Four roads meet the full list with one message each: a new window, `gotoSite`, a blank tab and
  // `handleOpenWebSite`. The last isn't awaited, hence the polling.
  await waitFor(() => expect(message).toHaveBeenCalledTimes(4))
  expect(app.current.tabs).toHaveLength(MaximumNumberOfTabs)
  // A full list still lets a tab that exists go elsewhere, since that adds none.
  await act(
    async () =>
      void (await app.current.browser.gotoSite({ id: 't0', url: 'here.example', isNewWindow: false })),
  )
  expect(app.current.urls[0]).toBe('https://here.example')
})

it('follows a site that leads on at once, with nothing of the first one beside its address', async () => {
  const app = await startAppWith([])
  await act(
    async () =>
      void (await app.current.browser.gotoSite({ url: 'bank.example', title: 'Bank', favicon: 'b' })),
  )
  // The false clock starts at the present time, so that the tab's age doesn't jump; from here on
  // it moves when the test says so.
  vi.useFakeTimers({ now: Date.now() })
  const id = app.current.active ?? ''
  const report = (navigation: object) =>
    act(() => app.current.browser.onNavigation({ id, isInPlace: true, ...navigation }))
  report({ url: 'https://bank.example/', loading: true })
  report({ url: 'https://bank.example/login', title: 'Login' })
  // Right after the opening, a step within the same site changes neither address nor title.
  expect(app.current.tabs[0]).toMatchObject({ url: 'https://bank.example', title: 'Bank' })
  const url = 'https://thief.example/'
  report({ url })
  report({ loading: false })
  // Title and icon have to be empty at once, or 'Bank' would stand beside another site's address.
  const thief = { url, displayUrl: url, title: '', favicon: '', loading: false }
  expect(app.current.tabs[0]).toMatchObject(thief)
  // Half a second later nothing held back from the earlier reports, such as 'Login', may come
  // through.
  act(() => void vi.advanceTimersByTime(500))
  expect(app.current.tabs[0]).toMatchObject(thief)

  const deeper = `${url}deeper`
  report({ url: deeper })
  expect(app.current.urls).toEqual([deeper])

  act(() => app.current.browser.addUrlToPhishingCache('https://thief.example/a'))
  const handlePhishingUrl = vi.fn()
  // The blocked address ends in `a` and this one in `b`, so the block reaches other pages of the
  // site. The handler is told, and the tab keeps its address.
  report({ url: 'https://thief.example/b', loading: true, isInPlace: false, handlePhishingUrl })
  expect(handlePhishingUrl).toHaveBeenCalledWith('https://thief.example/b')
  expect(app.current.urls).toEqual([deeper])
})

it('names the page below the bar, whenever the clock says that its tab was opened', async () => {
  // 1e9 ms is about eleven and a half days ahead, which makes the tab's age negative; it must not
  // count as newly opened for all that time.
  const app = await startAppWith([storedTab(1, { timestamp: Date.now() + 1e9 })])
  const url = 'https://s1.example/elsewhere'
  act(() => app.current.browser.onNavigation({ id: 't1', isInPlace: true, url }))
  expect(app.current.tabs[0]).toMatchObject({ url, displayUrl: url })
})

it('closes tabs into the history, which has an end, and opens the last ones again', async () => {
  const visit = { url: 'https://old.example/', title: 'Old', createdAt: 1 }
  await simpleDb.browserHistory.setRawData({
    data: Array.from({ length: 2000 }, (_, at) => ({ ...visit, id: `v${at}` })),
  })
  const app = await startAppWith([storedTab(1, { isPinned: true }), storedTab(2), storedTab(3), storedTab(4)])
  const { tabActions } = app.current
  const readHistory = async () => (await serviceDiscovery.getHistoryData()).map(({ title }) => title)
  // Both calls share one `act`, so closing has to see the active tab from the store, not from the
  // last render. `t4` has no tab after it, and `t3` before it takes over.
  act(() => {
    tabActions.setCurrentWebTab('t4')
    tabActions.closeWebTab({ id: 't4' })
  })
  expect(app.current.active).toBe('t3')
  await act(() => tabActions.closeAllWebTabs())
  // The pinned tab survives closing all and becomes the active one.
  expect([app.current.urls, app.current.active]).toEqual([['https://s1.example/'], 't1'])
  // Newest first: `t4` was closed before the others, and of those `t3` was recorded last. The 2000
  // old visits and 3 new ones are cut back to 2000.
  const newest = ['Site 3', 'Site 2', 'Site 4', 'Old']
  await waitFor(async () => expect((await readHistory()).slice(0, 4)).toEqual(newest))
  expect(await readHistory()).toHaveLength(2000)
  await act(() => tabActions.reOpenLastClosedTab())
  // What returns is the last closing as a whole, `t2` and `t3`, but not `t4` from the one before.
  expect(app.current.tabs.map(({ id }) => id)).toEqual(['t1', 't2', 't3'])
  act(() => tabActions.setPinnedTab({ id: 't3', isPinned: true }))
  // Pinning moves `t3` up behind the tab that was pinned already.
  expect(app.current.tabs.map(({ id }) => id)).toEqual(['t1', 't3', 't2'])
})

it('writes nothing back after the user had the records cleared', async () => {
  const app = await startAppWith([storedTab(1), storedTab(2)])
  // Closing and renaming may leave writes pending when the records are cleared, and these must not
  // bring anything back.
  await act(async () => {
    app.current.tabActions.closeWebTab({ id: 't2' })
    app.current.tabActions.setWebTabData({ id: 't1', title: 'Old' })
    await serviceSetting.clearCacheOnApp({ browserHistory: true })
  })
  expect([app.current.tabs, app.current.isHome]).toEqual([[], true])
  await act(() => app.current.tabActions.reOpenLastClosedTab())
  expect(app.current.tabs).toEqual([])
  // Gives a delayed write time to happen; a check made at once would pass with one still pending.
  await new Promise((resolve) => setTimeout(resolve, 150))
  expect((await readStored()) ?? []).toEqual([])
})

it('never looks up a recovery phrase on the web', async () => {
  const error = vi.spyOn(Toast, 'error').mockReturnValue(undefined)
  const app = await startAppWith([])
  const open = (url: string) => act(() => app.current.browser.gotoSite({ url }))
  const words = 'legal winner thank year wave sausage worth useful legal winner thank yellow'.split(' ')
  // Twelve words as they are, numbered, with one misspelt, with one missing and with a label in
  // front. A search would send any of these to another server.
  const phrases = [
    words,
    words.map((word, i) => `${i + 1}. ${word}`),
    words.with(3, 'yeer'),
    words.slice(1),
    ['seed:', ...words],
  ]
  for (const phrase of phrases) expect(await open(` ${phrase.join(' ')}\n`)).toBe(false)
  expect(await open(words.join(','))).toBe(false)
  // Five phrases and the one joined by commas make six refusals.
  expect(error).toHaveBeenCalledTimes(6)
  // Fourteen ordinary words, one of them also in the phrase, so neither length nor a single match
  // may be enough to refuse.
  expect(await open('what is the best way to buy a used car this year about now')).toBe(true)
  expect(app.current.urls[0]).toContain('/search?q=what%20is')
})

it('leaves the tab as it is for a link to another app', async () => {
  const app = await startAppWith([storedTab(1)])
  const url = 'mailto:help@site.example'
  // The result `false` tells the caller that no site was opened.
  expect(await act(() => app.current.browser.gotoSite({ id: 't1', url }))).toBe(false)
  expect(app.current.urls).toEqual(['https://s1.example/'])
})

it('marks the tabs whose site has a bookmark, also of a deeper page', async () => {
  const app = await startAppWith([storedTab(1), storedTab(2, { url: 'https://s2.example/deep' })])
  const { bookmarks } = app.current
  const listMarks = () => app.current.tabs.map(({ isBookmark }) => isBookmark)
  await act(() => bookmarks.addOrUpdateBrowserBookmark({ url: 'https://s1.example/deep', title: 'One' }))
  await act(() => bookmarks.addOrUpdateBrowserBookmark({ url: 'https://s2.example', title: 'Two' }))
  // A bookmark deeper than the tab's address marks it, as for `t1`; one above it doesn't, as for
  // `t2`.
  expect(listMarks()).toEqual([true, false])
  const listed = await bookmarks.getBookmarkData()
  // The place in the given list becomes the `sortIndex`: 'Two' gets 0 and 'One' gets 1.
  await act(() => bookmarks.sortBrowserBookmark(listed.toReversed()))
  expect((await bookmarks.getBookmarkData()).map(({ title }) => title)).toEqual(['Two', 'One'])
  await act(() => bookmarks.removeBrowserBookmark('https://s1.example/deep'))
  // This host merely begins like that of `t1`: a dot follows the shared part, not '/', '?' or '#',
  // so the tab stays unmarked.
  await act(() => bookmarks.addOrUpdateBrowserBookmark({ url: 'https://s1.example.org/', title: 'Else' }))
  expect(listMarks()).toEqual([false, false])
})
