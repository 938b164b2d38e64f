/*
 * Drives the web view page through real navigators while the platform's web view is stubbed. The
 * test plays the part of the extension: it sends events through the captured listener and watches
 * the header, the frame and the links opened outside. The steps build on each other, since each
 * one starts from the site the last one left on screen.
 */
import { act, render, screen, waitFor } from '@testing-library/react'
import { RawIntlProvider } from 'react-intl'
import { expect, it, vi } from 'vitest'
import { NavigationContainer, RootModalNavigator, RootStackNavigator } from '@components/index'
import { listPages } from '@kit/routes/pageTable'
import { platform } from '@platform/index'
import type { WebViewEvent } from '@platform/ports/webViewExtension'
import { openUrlInApp } from '@shared/links/openUrl'
import { appLocale } from '@shared/locale/appLocale'
import { EModalRoutes, ERootRoutes } from '@shared/routes'
import { webViewPages } from '.'
// Else the page is loaded while the test waits for it.
import './WebViewPage'

const modals = [{ name: EModalRoutes.WebViewModal, children: listPages(webViewPages) }]
const HomePage = () => <p>Home</p>
const Modals = () => <RootModalNavigator config={modals} />
const config = [
  { name: ERootRoutes.Main, component: HomePage, initialRoute: true },
  { name: ERootRoutes.Modal, component: Modals, type: 'modal' as const },
]

it('names the site that is shown, wherever links have led, and keeps it while a window opens', async () => {
  const { webView } = platform
  // Does nothing until the page subscribes, when the stub below swaps in the real listener.
  let tell: (event: WebViewEvent) => void = () => undefined
  vi.spyOn(webView, 'isSupported').mockResolvedValue(true)
  vi.spyOn(webView, 'connect').mockReturnValue({ post: () => undefined, close: () => undefined })
  vi.spyOn(webView, 'subscribe').mockImplementation((listener) => {
    tell = listener
    return () => undefined
  })
  render(
    <RawIntlProvider value={appLocale.intl}>
      <NavigationContainer>
        <RootStackNavigator config={config} />
      </NavigationContainer>
    </RawIntlProvider>,
  )
  act(() => openUrlInApp('https://explorer.example/tx', 'Support'))
  // The frame is titled with its host, and its name attribute is the id by which events address
  // it.
  const findFrame = async (title: string) => (await screen.findByTitle(title)).getAttribute('name') ?? ''
  const first = await findFrame('explorer.example')
  act(() => tell({ frame: first, kind: 'shown', url: 'https://explorer.example/tx' }))
  // The given title may stand here because the shown address has the same origin as the one
  // opened.
  await screen.findByRole('heading', { name: 'Support' })

  // Its bank asks in a window of its own. What waits in the page is still there afterwards.
  const openLink = vi.spyOn(platform.links, 'open').mockResolvedValue()
  act(() => tell({ frame: first, kind: 'opensWindow', url: 'https://bank.example/' }))
  expect(openLink).toHaveBeenCalledWith('https://bank.example/')
  // The same name means that the frame was not replaced, so the page within kept its state.
  expect(await findFrame('explorer.example')).toBe(first)

  // Another origin gets a new frame, and its host replaces the title Support in the header.
  act(() => tell({ frame: first, kind: 'leaves', url: 'https://thief.example/', isByUser: true }))
  const second = await findFrame('thief.example')
  act(() => tell({ frame: second, kind: 'shown', url: 'https://thief.example/' }))
  await screen.findByRole('heading', { name: 'thief.example' })

  // An address with plain http is not shown in a frame, so the button takes its place.
  act(() => tell({ frame: second, kind: 'leaves', url: 'http://plain.example/', isByUser: true }))
  await screen.findByRole('button', { name: 'Open site' })
  await waitFor(() => expect(screen.queryByTitle('thief.example')).toBeNull())
})
