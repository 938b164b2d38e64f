/*
 * Runs the earn store through its hooks, with the root providers mounted beside a mirror that
 * wraps the caller. Covered are the merge of saved and newer data, the reach of cached signatures,
 * and the account keys. The tests share one database, so each clears it at the end.
 */
import { act, cleanup, renderHook, waitFor } from '@testing-library/react'
import type { ReactNode } from 'react'
import { afterEach, expect, it, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { JotaiContextRootProviders } from '../../JotaiContextRootProviders'
import { buildEarnAccountsKey, EarnStoreMirror, useEarnActions, useEarnAtom } from '.'

const { simpleDb } = backgroundApiProxy
const totals = (totalFiatValue: string) => ({ totalFiatValue, earnings24h: '0' })

/**
 * Data and actions come from one render, so both belong to the same store.
 */
const open = () =>
  renderHook(() => ({ data: useEarnAtom()[0], actions: useEarnActions().current }), {
    wrapper: ({ children }: { children: ReactNode }) => (
      <>
        <JotaiContextRootProviders />
        <EarnStoreMirror>{children}</EarnStoreMirror>
      </>
    ),
  })

afterEach(async () => {
  // The tree is unmounted before the database is cleared, so no mounted page is left to work with
  // it.
  cleanup()
  vi.restoreAllMocks()
  vi.useRealTimers()
  await simpleDb.earn.clearRawData()
})

it('shows what was saved only where nothing newer has come', async () => {
  await simpleDb.earn.updateEarnData({ earnAccount: { mine: totals('1'), other: totals('3') } })
  const { result } = open()
  // Mounting only starts the read, so the first render still has the empty defaults.
  expect(result.current.data).toMatchObject({ earnAccount: {}, banners: [], isMounted: false })
  // Comes before the saved data: the merge must keep this "2" over the saved "1", yet take over
  // `other`.
  act(() => result.current.actions.updateEarnAccounts({ key: 'mine', earnAccount: totals('2') }))
  await waitFor(() => expect(result.current.data.isMounted).toBe(true))
  expect(result.current.data).toMatchObject({
    earnAccount: { mine: totals('2'), other: totals('3') },
    recommendedTokens: [],
    refreshTrigger: 0,
  })
  // The loader doesn't wait for its write, so the test has to poll for the merged data.
  await waitFor(async () =>
    expect(await simpleDb.earn.getEarnData()).toMatchObject({
      earnAccount: { mine: totals('2'), other: totals('3') },
    }),
  )
})

it('keeps a signature for its own order alone, and none once one of the token is used', () => {
  const { actions } = open().result.current
  const key = {
    accountId: 'a',
    networkId: 'evm--1',
    tokenAddress: '0xAb',
    provider: 'Morpho',
    vault: '0x1',
    amount: '5',
  }
  const permit = { signature: '0x', nonce: '0', expiredAt: Date.now() + 1000 }
  act(() => {
    actions.updatePermitCache({ ...key, ...permit })
    actions.updatePermitCache({ ...key, ...permit, amount: '6' })
  })
  expect(actions.getPermitCache({ ...key, tokenAddress: '0xaB' })).toEqual(permit)
  // Each round changes a single field, which alone must be enough to miss.
  for (const other of [{ vault: '0x2' }, { provider: 'Lista' }, { amount: '7' }, { accountId: 'b' }]) {
    expect(actions.getPermitCache({ ...key, ...other })).toBeUndefined()
  }
  // Stands exactly on the limit, where the signature already counts as expired.
  const clock = vi.spyOn(Date, 'now').mockReturnValue(permit.expiredAt)
  expect(actions.getPermitCache(key)).toBeUndefined()
  // Without the real time the last check would pass through expiry alone, even if nothing had been
  // removed.
  clock.mockRestore()
  act(() => actions.removePermitCache(key))
  expect(actions.getPermitCache({ ...key, amount: '6' })).toBeUndefined()
})

it('keeps one entry for all accounts of an indexed account on a network', () => {
  const networkId = 'evm--1'
  expect(buildEarnAccountsKey({ accountId: 'a', indexAccountId: 'i', networkId })).toBe('i-evm--1')
  expect(buildEarnAccountsKey({ accountId: 'a', networkId })).toBe('a-evm--1')
  expect(buildEarnAccountsKey({ networkId })).toBe('-evm--1')
})
