/*
 * Counts the calls that abort token requests while useHomeTokens changes its account and then goes
 * away. Parts of the state contexts are stubbed, and the background never answers, so no load ends
 * during the test.
 */
import { renderHook } from '@testing-library/react'
import { expect, it, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useHomeTokens } from './useHomeTokens'

vi.mock('@kit/states/jotai/contexts/tokenList', async (load) => {
  const doNothing = () => {}
  const current = {
    clearNetworkTokens: doNothing,
    updateTokenListState: doNothing,
    updateSilentNetworks: doNothing,
  }
  return { ...(await load<object>()), useTokenListActions: () => ({ current }) }
})
vi.mock('@kit/states/jotai/contexts/accountOverview', async (load) => ({
  ...(await load<object>()),
  useAccountWorthAtom: () => [{}, () => {}],
}))

it('ends the requests of the account before, but not those of the page that took its place', () => {
  const call = vi.spyOn(backgroundApiProxy, 'callBackground').mockReturnValue(new Promise(() => {}))
  const countEnds = () => call.mock.calls.filter(([name]) => /abortFetchAccountTokens/.test(name)).length
  const account = { accountId: 'a', networkId: 'evm--1', walletId: 'hd-1', mergesDeriveTypes: false }
  const { rerender, unmount } = renderHook(useHomeTokens, { initialProps: { account } })
  rerender({ account: { ...account, accountId: 'b' } })
  // The new account runs the cleanup of the effect while the page is still mounted, which makes
  // one call.
  expect(countEnds()).toBe(1)
  unmount()
  // Unmounting runs the cleanup again, but isOpen() is false by then, so the count stays at 1.
  expect(countEnds()).toBe(1)
})
