/*
 * Checks when the exchange option is offered and that its address block marks a watch-only
 * account. The active account is mocked, while the networks on offer come from a stubbed server
 * answer that passes through the real network service. The helper sets both before it renders, and
 * the tests then look for the texts.
 */
import { act, fireEvent, screen } from '@testing-library/react'
import { expect, it, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { HomeTokenListProviderMirror } from '@kit/states/jotai/contexts/tokenList'
import { renderPage } from '@kit/testing/renderPage'
import { wait } from '@shared/helpers/timingHelpers'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import { ReceiveSelectorContent } from './ReceiveSelectorContent'

const { btc, localtest, zodoradaz: allNetworks } = presetNetworksMap
/**
 * vi.mock is lifted above the imports, so the object its factory uses must be hoisted as well.
 * Tests replace activeAccount on it before rendering.
 */
const shown = vi.hoisted(() => ({ activeAccount: {} }))
vi.mock('@kit/states/jotai/contexts/accountSelector', async (load) => ({
  ...(await load<object>()),
  useActiveAccount: () => shown,
}))

const open = async ({ network, offered }: { network: ServerNetwork; offered: ServerNetwork[] }) => {
  const account = { id: 'watching--0--bc1q', address: 'bc1q' }
  shown.activeAccount = { wallet: { id: 'watching' }, account, network }
  const { serviceCustomRpc, serviceNetwork } = backgroundApiProxy.backgroundApi
  serviceCustomRpc.isLocalStart = true
  vi.spyOn(serviceCustomRpc, 'getServerNetworks').mockResolvedValue(offered)
  serviceNetwork.clearAllNetworksCache()
  renderPage(() => (
    <HomeTokenListProviderMirror>
      <ReceiveSelectorContent />
    </HomeTokenListProviderMirror>
  ))
  // The page asks the same.
  await act(async () => {
    await backgroundApiProxy.serviceNetwork.getAllNetworks()
    // Gives the page's own request a turn to settle; otherwise a test that expects no option could
    // pass merely because the answer was still pending.
    await wait(0)
  })
}

// In the last row the query drops localtest as a test network, which leaves an empty list, so
// nothing is offered although all networks are selected.
it.each([
  ['a real network', btc, [localtest, btc], true],
  ['a test network', localtest, [localtest, btc], false],
  ['all networks', allNetworks, [localtest, btc], true],
  ['all networks, which are for tests', allNetworks, [localtest], false],
])('offers exchanges on %s: %#', async (_, network, offered, isOffered) => {
  await open({ network, offered })
  if (isOffered) await screen.findByText('Receive from an exchange')
  else expect(screen.queryByText('Receive from an exchange')).toBeNull()
})

it('says beside the address for an exchange whose it is', async () => {
  await open({ network: btc, offered: [btc] })
  fireEvent.click(await screen.findByText('Receive from an exchange'))
  await screen.findByText('Watch-only')
})
