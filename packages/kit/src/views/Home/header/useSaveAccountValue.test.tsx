/*
 * Checks which currency goes with which amount when the setting changes before the worth does.
 * Background calls are replaced by a mock that records what the save for all networks is given,
 * while account and worth are written straight into the store that both providers share.
 */
import { act, renderHook } from '@testing-library/react'
import { createStore } from 'jotai'
import type { ReactNode } from 'react'
import { expect, it, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { settingsPersistAtom } from '@background/states/atoms'
import {
  accountWorthAtom,
  ProviderJotaiContextAccountOverview,
} from '@kit/states/jotai/contexts/accountOverview'
import {
  AccountSelectorJotaiProvider,
  activeAccountsAtom,
  defaultActiveAccountInfo,
} from '@kit/states/jotai/contexts/accountSelector'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { useSaveAccountValue } from './useSaveAccountValue'

it('never saves an amount under a currency that was chosen since', async () => {
  const saved: unknown[] = []
  vi.spyOn(backgroundApiProxy, 'callBackground').mockImplementation(async (name, query) => {
    if (name !== 'serviceAccountProfile.updateAllNetworkAccountValue') return
    const { value, currency } = Object(query)
    saved.push([value.a, currency])
  })
  const store = createStore()
  const account = { id: 'hd-1--a', indexedAccountId: 'hd-1--0' }
  const active = { ...defaultActiveAccountInfo(), account, network: presetNetworksMap.eth }
  store.set(activeAccountsAtom(), { 0: active as never })
  // The account id has to be that of the active account, or the hook would drop the worth and
  // nothing would be recorded.
  const showWorth = (a: string) =>
    store.set(accountWorthAtom(), { worth: { a }, accountId: account.id, initialized: true, updateAll: true })
  const wrapper = ({ children }: { children: ReactNode }) => (
    <AccountSelectorJotaiProvider store={store}>
      <ProviderJotaiContextAccountOverview store={store}>{children}</ProviderJotaiContextAccountOverview>
    </AccountSelectorJotaiProvider>
  )
  // The worth is set before the hook mounts, so its first effect saves 1 under usd.
  showWorth('1')
  renderHook(useSaveAccountValue, { wrapper })
  const currencyInfo = { id: 'eur', symbol: '€' }
  // This step alone must not save: the 1 is still in dollars, and a pair of 1 and eur would show
  // up as a third entry below.
  await act(() => settingsPersistAtom.set((settings) => ({ ...settings, currencyInfo })))
  await act(async () => showWorth('0.8'))
  expect(saved).toEqual([
    ['1', 'usd'],
    ['0.8', 'eur'],
  ])
})
