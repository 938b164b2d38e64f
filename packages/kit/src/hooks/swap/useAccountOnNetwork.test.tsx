import { act, renderHook, waitFor } from '@testing-library/react'
import { createStore } from 'jotai'
import type { ReactNode } from 'react'
import { afterEach, expect, it, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import {
  AccountSelectorJotaiProvider,
  activeAccountsAtom,
  defaultActiveAccountInfo,
} from '@kit/states/jotai/contexts/accountSelector'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { useAccountOnNetwork } from './useAccountOnNetwork'

afterEach(() => vi.restoreAllMocks())

/** With the way to choose another account. */
function renderAccountOn(networkId: string) {
  const store = createStore()
  const choose = (id: string) => {
    const indexedAccount = { id, idHash: '', walletId: 'hd-1', name: id, index: 0, order: 0 }
    store.set(activeAccountsAtom(), { 0: { ...defaultActiveAccountInfo(), ready: true, indexedAccount } })
  }
  choose('Ann')
  const wrapper = ({ children }: { children: ReactNode }) => (
    <AccountSelectorJotaiProvider store={store}>{children}</AccountSelectorJotaiProvider>
  )
  return { choose, ...renderHook(() => useAccountOnNetwork(networkId), { wrapper }) }
}

it('never gives the address of the account before', async () => {
  const answers = new Map<string, () => void>()
  vi.spyOn(backgroundApiProxy, 'callBackground').mockImplementation(async (name, asked) => {
    const { indexedAccountId } = Object(asked)
    if (!name.endsWith('getNetworkAccount')) return undefined
    await new Promise<void>((answer) => answers.set(indexedAccountId, answer))
    return { id: indexedAccountId }
  })
  const { choose, result } = renderAccountOn('evm--1')
  const answer = async (id: string) => {
    await waitFor(() => expect(answers.has(id)).toBe(true))
    await act(async () => answers.get(id)?.())
  }
  await answer('Ann')
  expect(result.current).toMatchObject({ isKnown: true, account: { id: 'Ann' } })
  act(() => choose('Bob'))
  expect(result.current).toMatchObject({ isKnown: false, account: undefined })
  await answer('Bob')
  expect(result.current.account?.id).toBe('Bob')
})

it('follows the address type that the user chooses in the settings', async () => {
  let chosenType = 'default'
  vi.spyOn(backgroundApiProxy, 'callBackground').mockImplementation(async (name, asked) =>
    name.endsWith('getNetworkAccount') ? { id: Object(asked).deriveType } : chosenType,
  )
  const { result } = renderAccountOn('btc--0')
  await waitFor(() => expect(result.current.account?.id).toBe('default'))
  chosenType = 'BIP84'
  act(() => void appEventBus.emit(EAppEventBusNames.NetworkDeriveTypeChanged, undefined))
  await waitFor(() => expect(result.current.account?.id).toBe('BIP84'))
})
