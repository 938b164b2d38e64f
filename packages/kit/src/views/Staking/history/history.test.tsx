/*
 * Drives the history hook against a faked background that serves three linked parts, and checks
 * which cursors are asked for and which entries remain once the first part is read again.
 */
import { act, cleanup, renderHook } from '@testing-library/react'
import { afterEach, expect, it, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useStakeHistory } from './useStakeHistory'

afterEach(() => {
  cleanup()
  vi.restoreAllMocks()
})

it('reads a history part by part, and begins anew when its beginning does', async () => {
  // Keyed by cursor: '' stands for the first request, which carries none, and `a` ends the chain
  // by having no `next`.
  const parts: Record<string, object> = {
    '': { list: [{ txHash: '3' }], next: 'b' },
    b: { list: [{ txHash: '2' }], next: 'a' },
    a: { list: [{ txHash: '1' }] },
  }
  const asked: string[] = []
  vi.spyOn(backgroundApiProxy, 'callBackground').mockImplementation(async (_name, query) => {
    const { cursor = '' } = Object(query)
    asked.push(cursor)
    // Each answer is a new object, as the hook tells a reread beginning by identity.
    return { ...parts[cursor] }
  })
  const product = { accountId: 'me', networkId: 'evm--1', symbol: 'ETH', provider: 'Lido' }
  const { result } = renderHook(() => useStakeHistory(product))
  // Lets the first read settle; `loadMore` does nothing without its result.
  await act(async () => undefined)
  const readHashes = () => result.current.entries.map(({ txHash }) => txHash).join('')
  // The list may ask more than once while the answer is on its way.
  await act(async () => void (result.current.loadMore(), result.current.loadMore()))
  await act(() => result.current.loadMore())
  // The history has ended by now, so this call must not add a fourth cursor to `asked`.
  await act(() => result.current.loadMore())
  expect(readHashes()).toBe('321')
  expect(asked).toEqual(['', 'b', 'a'])

  parts[''] = { list: [{ txHash: '4' }, { txHash: '3' }], next: 'b' }
  // The later parts belonged to the old beginning and go with it: the result is '43', not '4321'.
  await act(() => result.current.first.run())
  expect(readHashes()).toBe('43')
})
