/*
 * Renders the notice for two silent networks, of which one has a recorded worth, and checks that
 * each is named in the sentence that fits it. Both atoms are replaced by fixed values, so nothing
 * has to be loaded first.
 */
import { screen } from '@testing-library/react'
import { expect, it, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { renderPage } from '@kit/testing/renderPage'
import { buildAccountValueKey } from '@shared/accounts/accountKeys'
import { SilentNetworksNotice } from './SilentNetworksNotice'

vi.spyOn(backgroundApiProxy.backgroundApi.serviceCustomRpc, 'fetchNetworkFromServer').mockResolvedValue([])

const accountId = "hd-1--m/44'/60'/0'/0/0"

vi.mock('@kit/states/jotai/contexts/tokenList', async (load) => ({
  ...(await load<object>()),
  useSilentNetworksAtom: () => [['btc--0', 'evm--1']],
}))
vi.mock('@kit/states/jotai/contexts/accountOverview', async (load) => ({
  ...(await load<object>()),
  // Ethereum alone has a key here. Bitcoin has none, which makes its amount unknown instead of
  // old.
  useAccountWorthAtom: () => [{ worth: { [buildAccountValueKey({ accountId, networkId: 'evm--1' })]: '1' } }],
}))

it('calls only those amounts old that were ever known', async () => {
  renderPage(() => <SilentNetworksNotice onRetry={async () => {}} />)
  await screen.findByText('Amounts on Ethereum may be old')
  expect(screen.getByText('What you have on Bitcoin isn’t known')).toBeTruthy()
})
