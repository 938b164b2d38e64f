/*
 * Renders the receive page against the real background API and its local database, and checks the
 * warnings that stand by the address. Each test sets the route's params first and renders
 * afterwards.
 */
import { screen } from '@testing-library/react'
import { expect, test, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { renderPage } from '@kit/testing/renderPage'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import ReceiveToken from './ReceiveToken'

/**
 * Mocks are moved above the imports, so the object they return has to be hoisted as well.
 */
const route = vi.hoisted(() => ({ params: {} }))
vi.mock('@kit/hooks/useAppRoute', () => ({ useAppRoute: () => route }))

test('a wallet that its device no longer opens warns before it receives', async () => {
  const { localDb, serviceCustomRpc } = backgroundApiProxy.backgroundApi
  vi.spyOn(serviceCustomRpc, 'fetchNetworkFromServer').mockResolvedValue([])
  const { wallet } = await localDb.createHwWallet({
    device: { connectId: 'connect', name: 'Ulvo', deviceType: 'ulvo' },
    features: { device_id: 'device' },
  })
  const walletId = wallet.id
  // The part of the id before '--' is the wallet's own id, which ties the account to the wallet
  // just created.
  const account = { id: `${walletId}--m/44'/60'/0'/0/0`, address: '0xAb', addressDetail: {} }
  route.params = { walletId, networkId: presetNetworksMap.eth.id, account }
  const { unmount } = renderPage(ReceiveToken)
  await screen.findByText('Verify on device')
  // Looked for only after the page has drawn its button, since on an empty page the warning would
  // be missing anyway.
  expect(screen.queryByText(/^The device was reset/)).toBeNull()
  // Removes the first page, so that the warning found below can only come from the second.
  unmount()

  await localDb.setWalletDeprecated({ walletId, isDeprecated: true })
  renderPage(ReceiveToken)
  await screen.findByText(/^The device was reset/)
})

test('where coins can’t be sent on, that stands beside the address', async () => {
  const { serviceCustomRpc, serviceNetwork } = backgroundApiProxy.backgroundApi
  serviceCustomRpc.isLocalStart = true
  // Makes the networks be read anew, now with the flag set above.
  serviceNetwork.clearAllNetworksCache()
  const account = { id: "hd-1--m/44'/501'/0'/0'", address: '5eyk', addressDetail: {} }
  route.params = { walletId: 'hd-1', networkId: presetNetworksMap.sol.id, account }
  renderPage(ReceiveToken)
  await screen.findByText(/^To send what arrives/)
})
