/*
 * Checks that a `wc:` address raised by a site's frame reaches walletConnect only while its tab is
 * current and no modal covers the browser. The web view's connection and the wallet's are replaced
 * by spies, and the listener given to `subscribe` is kept in `tell`, so the test can speak as the
 * frame. Three addresses go in, one hidden, one covered and one seen, and only the last may come
 * out.
 */
import { act, render, screen, waitFor } from '@testing-library/react'
import { expect, it, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import HandleRebuildBrowserData from '@kit/provider/Container/browser/HandleRebuildBrowserData'
import { DiscoveryBrowserProviderMirror, useWebTabs } from '@kit/states/jotai/contexts/discoveryBrowser'
import { JotaiContextRootProviders } from '@kit/states/jotai/JotaiContextRootProviders'
import { rootNavigationRef } from '@components/index'
import { platform } from '@platform/index'
import type { WebViewEvent } from '@platform/ports/webViewExtension'
import { ERootRoutes } from '@shared/routes'
import { WebContent } from './WebContent'

const id = 'tab'
const url = 'https://site.example/'

/**
 * Shows nothing until there is a tab in the state, so WebContent isn't mounted for one that is
 * still to be read.
 */
function Tab({ isCurrent }: { isCurrent: boolean }) {
  return useWebTabs().tabs.length > 0 && <WebContent {...{ id, url, isCurrent }} canShow isHeld={false} />
}
const pageOf = (isCurrent: boolean) => (
  <>
    <JotaiContextRootProviders />
    <HandleRebuildBrowserData />
    <DiscoveryBrowserProviderMirror>
      <Tab isCurrent={isCurrent} />
    </DiscoveryBrowserProviderMirror>
  </>
)

it('lets a site lead into the wallet only while it is in front', async () => {
  const { webView } = platform
  let tell: (event: WebViewEvent) => void = () => undefined
  vi.spyOn(webView, 'connect').mockReturnValue({ post: () => undefined, close: () => undefined })
  vi.spyOn(webView, 'subscribe').mockImplementation((listener) => {
    tell = listener
    return () => undefined
  })
  const connect = vi.spyOn(backgroundApiProxy.walletConnect, 'connectToDapp').mockResolvedValue()
  await backgroundApiProxy.simpleDb.browserTabs.setRawData({ tabs: [{ id, url, title: '', type: 'normal' }] })
  const { rerender } = render(pageOf(false))
  const frame = (await screen.findByTitle('site.example')).getAttribute('name') ?? ''
  // Time is faked only between `findByTitle` and `waitFor`, which both wait on real timers.
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  act(() => tell({ frame, kind: 'opensWindow', url: 'wc:hidden@2' }))
  // No more than one a second is heard.
  vi.advanceTimersByTime(1000)
  vi.useRealTimers()
  rerender(pageOf(true))
  const pages = { routes: [{ name: ERootRoutes.Main }, { name: ERootRoutes.Modal }] }
  // With a modal as the last root route, the browser counts as covered though its tab is current.
  const covered = vi.spyOn(rootNavigationRef, 'current', 'get')
  covered.mockReturnValue({ getRootState: () => pages } as never)
  act(() => tell({ frame, kind: 'opensWindow', url: 'wc:covered@2' }))
  covered.mockRestore()
  act(() => tell({ frame, kind: 'leaves', url: 'wc:seen@2', isByUser: false }))
  await waitFor(() => expect(connect).toHaveBeenCalled())
  // Comparing the whole list of calls also fails the test if the hidden or the covered address got
  // through.
  expect(connect.mock.calls).toEqual([['wc:seen@2']])
})
