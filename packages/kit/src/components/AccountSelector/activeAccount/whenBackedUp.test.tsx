/*
 * Checks when `whenBackedUp` lets an action run and when it asks first. The background call is
 * mocked to answer false, so the backup check stops no case, and the mocked dialog closes at once
 * without a confirmation. Each row then has one of two outcomes: the action ran, or a question was
 * shown.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { createAccount } from '@chains/testing/testVault'
import { Dialog } from '@components/index'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { whenBackedUp } from './whenBackedUp'

afterEach(() => void vi.restoreAllMocks())

const { eth, polygon } = presetNetworksMap
const address = '0x70997970C51812dc3A010C7d01b50e0d17dc79C8'
const connectionInfo = { walletConnect: { impl: 'evm', topic: 'topic' } }
/**
 * Has an address on eth alone, so polygon is the network that leads to a question.
 */
const connected = { ...createAccount({ address, connectedAddresses: { [eth.id]: address } }), connectionInfo }

it.each([
  ['of a device that was reset', { deprecated: true }, undefined, 0],
  ['of a device', { deprecated: false }, undefined, 1],
  ['on a network that a connected wallet hasn’t shared', {}, polygon, 0],
  ['on a network that a connected wallet has shared', {}, eth, 1],
])('asks before an address is used that may lead nowhere: one %s', async (_case, state, network, uses) => {
  vi.spyOn(backgroundApiProxy, 'callBackground').mockResolvedValue(false)
  const show = vi.spyOn(Dialog, 'show').mockImplementation(({ onClose }) => {
    void onClose?.()
    return { close: vi.fn(), isExist: () => false } as never
  })
  const use = vi.fn()
  const wallet = { id: 'hw-device', name: '', backuped: true, accounts: [], nextIds: {} }
  const chosen = { wallet: { ...wallet, type: 'hw', walletNo: 1, walletOrder: 1, ...state } as const }
  await whenBackedUp({ ...chosen, account: connected, network }, use)
  // With `uses` 0 the pair is [0, 1], asked and not run; with 1 it is [1, 0].
  expect([use.mock.calls.length, show.mock.calls.length]).toEqual([uses, 1 - uses])
})
