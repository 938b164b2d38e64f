/*
 * Checks which contracts the list shows and when it folds, by rendering six preset networks with a
 * chosen number of them hidden.
 */
import { fireEvent, render, screen } from '@testing-library/react'
import { RawIntlProvider } from 'react-intl'
import { expect, it, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { appLocale } from '@shared/locale/appLocale'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { MarketDetailOverviewContract } from './MarketDetailOverviewContract'

// The server's network list is answered with an empty one, so the test makes no such request.
vi.spyOn(backgroundApiProxy.backgroundApi.serviceCustomRpc, 'fetchNetworkFromServer').mockResolvedValue([])

const networks = Object.values(presetNetworksMap).slice(0, 6)
/**
 * The first `hidden` platforms withhold their address: 2 hides indexes 0 and 1 and leaves four.
 */
const detailPlatforms = (hidden: number) =>
  Object.fromEntries(
    networks.map(({ id }, index) => [
      id,
      {
        kelvraNetworkId: id,
        coingeckoNetworkId: id,
        contract_address: `0x${index}`,
        tokenAddress: `0x${index}`,
        isNative: false,
        hideContractAddress: index < hidden,
      },
    ]),
  )
const show = (hidden: number) =>
  render(
    <RawIntlProvider value={appLocale.intl}>
      <MarketDetailOverviewContract detailPlatforms={detailPlatforms(hidden)} />
    </RawIntlProvider>,
  )
/**
 * Each row has one copy button, so counting the buttons counts the contracts.
 */
const count = () => screen.queryAllByRole('button', { name: 'Copy address' }).length

it('lists the contracts that may be shown, more than four of them only when asked for', () => {
  const { unmount } = show(2)
  expect([count(), screen.queryByText('View more')]).toEqual([4, null])
  // Without this the first rendering's rows would be counted along with those of the second.
  unmount()
  show(0)
  expect(count()).toBe(4)
  fireEvent.click(screen.getByText('View more'))
  expect(count()).toBe(6)
  fireEvent.click(screen.getByText('Show less'))
  expect(count()).toBe(4)
})
