import { renderHook, waitFor } from '@testing-library/react'
import { createStore } from 'jotai'
import type { ReactNode } from 'react'
import { expect, it, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { createSwapToken } from '@background/testing/createSwapHistoryItem'
import { createAccount } from '@chains/testing/testVault'
import {
  AccountSelectorJotaiProvider,
  activeAccountsAtom,
  defaultActiveAccountInfo,
} from '@kit/states/jotai/contexts/accountSelector'
import {
  swapAccountsAtom,
  swapSelectFromTokenAtom,
  swapSelectToTokenAtom,
} from '@kit/states/jotai/contexts/swap'
import { ProviderJotaiContextSwap } from '@kit/states/jotai/contexts/swap/atoms'
import { ESwapDirectionType } from '@shared/enums/swap'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { useSwapFromAccountNetworkSync } from './useSwapFromAccountNetworkSync'

const { FROM, TO } = ESwapDirectionType
const [eth, polygon] = [presetNetworksMap.eth.id, presetNetworksMap.polygon.id]
const address = '0x70997970C51812dc3A010C7d01b50e0d17dc79C8'
const connectedAddresses = { evm: address.toLowerCase(), [eth]: address.toLowerCase() }
const walletConnect = { impl: 'evm', topic: 'topic' }

it.each([
  ['a wallet elsewhere receives nothing on a network that it hasn’t shared', { walletConnect }, undefined],
  [
    'a wallet of the same page receives on each network',
    { evmInjected: { global: 'fox', name: 'Fox' } },
    address,
  ],
])('%s', async (_case, connectionInfo, receiver) => {
  const account = { ...createAccount({ address, connectedAddresses }), connectionInfo }
  vi.spyOn(backgroundApiProxy, 'callBackground').mockImplementation(async (name) =>
    name.endsWith('getNetworkAccount') ? account : undefined,
  )
  const store = createStore()
  store.set(activeAccountsAtom(), { 0: { ...defaultActiveAccountInfo(), ready: true, dbAccount: account } })
  store.set(swapSelectFromTokenAtom(), createSwapToken({ networkId: eth }))
  const wrapper = ({ children }: { children: ReactNode }) => (
    <AccountSelectorJotaiProvider store={store}>
      <ProviderJotaiContextSwap store={store}>{children}</ProviderJotaiContextSwap>
    </AccountSelectorJotaiProvider>
  )
  for (const [networkId, expected] of [
    [eth, address],
    [polygon, receiver],
  ] as const) {
    store.set(swapSelectToTokenAtom(), createSwapToken({ networkId }))
    const { unmount } = renderHook(useSwapFromAccountNetworkSync, { wrapper })
    const read = () => store.get(swapAccountsAtom())
    await waitFor(() => expect(read()[TO]?.accountInfo?.ready).toBe(true))
    expect([read()[FROM]?.address, read()[TO]?.address]).toEqual([address, expected])
    unmount()
  }
})
