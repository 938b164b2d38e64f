/*
 * Renders the banners inside the account contexts they need, with the server's answer replaced by
 * three banners. Each is pressed in turn to see which leads to an earn product, then the first is
 * closed. What is tested is the whole way from the server's list to the screen, including the
 * local store of closed banners.
 */
import { act, fireEvent, screen } from '@testing-library/react'
import { afterEach, expect, it, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { ProviderJotaiContextAccountOverview } from '@kit/states/jotai/contexts/accountOverview'
import { HomeAccountSelectorProviderMirror } from '@kit/states/jotai/contexts/accountSelector'
import { EarnNavigation } from '@kit/views/Earn/earnUtils'
import { ERootRoutes } from '@shared/routes'
import type { WalletBanner } from '@shared/types/walletBanner'
import { WalletBanners } from './WalletBanners'
import { renderPages } from '@kit/testing/renderPage'

const Home = () => (
  <HomeAccountSelectorProviderMirror>
    <ProviderJotaiContextAccountOverview>
      <WalletBanners />
    </ProviderJotaiContextAccountOverview>
  </HomeAccountSelectorProviderMirror>
)
const config = [{ name: ERootRoutes.Main, component: Home, initialRoute: true }]

afterEach(() => vi.restoreAllMocks())

it('leads to an earn product that is named in full, and goes for good once it is closed', async () => {
  // Both earn banners share this path and differ in the network in the query, which decides
  // whether the product is named in full.
  const path = 'https://app.example/defi/staking/ETH/lido'
  const banners: WalletBanner[] = [
    { id: 'whole', title: 'Earn with ETH', href: `${path}?networkId=evm--1`, hrefType: 'internal' },
    { id: 'part', title: 'Earn somewhere', href: path, hrefType: 'internal' },
    { id: 'broken', title: 'News', mode: 1, payload: 'no JSON' },
  ]
  // The answer stays the same for the whole test, so a closed banner that disappears was filtered
  // out on the client.
  vi.spyOn(backgroundApiProxy.backgroundApi, 'callServer').mockResolvedValue(banners)
  const open = vi.spyOn(EarnNavigation, 'pushDetailPageFromDeeplink').mockReturnValue()
  renderPages(config)
  for (const { title } of banners) {
    const banner = await screen.findByText(title)
    // The third banner's payload can't be parsed as JSON, so this press also shows that the loop
    // survives it.
    await act(async () => fireEvent.click(banner))
  }
  // The network comes from the query, the symbol and the provider from the end of the path. No
  // vault is given, so it stays undefined.
  const product = { networkId: 'evm--1', symbol: 'ETH', provider: 'lido', vault: undefined }
  // One call for three presses: the banner without a network opens nothing here.
  expect(open.mock.calls).toEqual([[expect.anything(), product]])

  // The first close button belongs to the first banner. The fallback is there for the type, as the
  // index could be out of range.
  await act(async () => fireEvent.click(screen.getAllByRole('button', { name: 'Close' })[0] ?? document))
  await vi.waitFor(() => expect(screen.queryByText('Earn with ETH')).toBeNull())
  // Closing one banner must leave the others in place.
  expect(screen.getByText('News')).toBeTruthy()
})
