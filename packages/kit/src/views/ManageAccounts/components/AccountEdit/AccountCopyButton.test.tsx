/*
 * Checks that copying is held back by a question when a wallet connected from outside has shared
 * an address on one network but the account is shown on another.
 */
import { fireEvent, screen } from '@testing-library/react'
import { expect, it, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { createAccount } from '@chains/testing/testVault'
import { Dialog } from '@components/index'
import { renderPage } from '@kit/testing/renderPage'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { AccountCopyButton } from './AccountCopyButton'

it('asks before it copies an address on a network that the wallet elsewhere hasn’t shared', async () => {
  // No background call does real work here; each resolves to undefined.
  vi.spyOn(backgroundApiProxy, 'callBackground').mockResolvedValue(undefined)
  const ask = vi.spyOn(Dialog, 'show')
  const { eth, polygon } = presetNetworksMap
  const address = '0x70997970C51812dc3A010C7d01b50e0d17dc79C8'
  const detail = { address, baseAddress: address, normalizedAddress: address, displayAddress: address }
  // The mismatch is made here: the connected addresses hold Ethereum only, while the address
  // detail names Polygon. The address itself is the same on both, so only the network can be the
  // reason for asking.
  const account = {
    ...createAccount({ address, connectedAddresses: { [eth.id]: address } }),
    connectionInfo: { walletConnect: { impl: 'evm', topic: 'topic' } },
    addressDetail: { ...detail, networkId: polygon.id, isValid: true, allowEmptyAddress: false },
  }
  const wallet = { id: 'external', name: '', backuped: true, accounts: [], nextIds: {} }
  // No indexed account is passed, so the button can only copy the given address and has no address
  // page to lead to.
  renderPage(() => (
    <AccountCopyButton
      wallet={{ ...wallet, type: 'external', walletNo: 1, walletOrder: 1 }}
      account={account}
      address={address}
      onClose={() => {}}
    />
  ))
  fireEvent.click(await screen.findByText('Copy address'))
  await vi.waitFor(() =>
    expect(ask).toHaveBeenCalledWith(
      expect.objectContaining({ description: expect.stringContaining('smart account') }),
    ),
  )
})
