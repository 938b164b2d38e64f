/*
 * Checks the way of an address from elsewhere in the app to the browser's tabs: a request waits
 * for a page to appear, and two pages shown at once still open it only once.
 */
import { act, render, screen, waitFor } from '@testing-library/react'
import { expect, it, vi } from 'vitest'
import { rootNavigationRef } from '@components/index'
import { useWebTabs } from '@kit/states/jotai/contexts/discoveryBrowser'
import { JotaiContextRootProviders } from '@kit/states/jotai/JotaiContextRootProviders'
import { openUrlInDiscovery } from '@shared/links/openUrl'
import { withBrowserProvider } from './withBrowserProvider'

const Page = withBrowserProvider(() => (
  <output>
    {useWebTabs()
      .tabs.map(({ url, title }) => `${title} ${url}`)
      .join()}
  </output>
))

it('opens once what another part of the app asks for, also while the browser is in front', async () => {
  vi.spyOn(rootNavigationRef, 'navigate').mockReturnValue()
  vi.spyOn(rootNavigationRef, 'dispatch').mockReturnValue()
  // Asked for before any page is mounted, so it has to be kept until the render.
  openUrlInDiscovery({ url: 'https://one.example' })
  render(
    <>
      <JotaiContextRootProviders />
      <Page />
      <Page />
    </>,
  )
  // Both pages list the same tabs, so an address opened twice would show up in each.
  const expectTabs = (tabs: string) =>
    waitFor(() =>
      expect(screen.getAllByRole('status').map(({ textContent }) => textContent)).toEqual([tabs, tabs]),
    )
  await expectTabs('https://one.example https://one.example')
  // Now the pages are already there and must notice the request by themselves.
  act(() => openUrlInDiscovery({ url: 'https://two.example', title: 'Two' }))
  await expectTabs('https://one.example https://one.example,Two https://two.example')
})
