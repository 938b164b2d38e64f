/*
 * Runs useTokenHistory against a faked history service. The answer is built from txs and
 * isUnanswered at each call, so the test changes them and then reloads to play the next answer. It
 * checks that silence from the server is never shown as an empty history and never removes what
 * was shown.
 */
import { act, cleanup, renderHook } from '@testing-library/react'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { ProviderJotaiContextHistoryList } from '@kit/states/jotai/contexts/historyList'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import type { TokenTab } from './TokenTab'
import { useTokenHistory } from './useTokenHistory'

const txOf = (id: string) => ({ id, decodedTx: { status: EDecodedTxStatus.Confirmed } })
let isUnanswered = true
let txs: object[]

beforeEach(() => {
  txs = []
  vi.spyOn(backgroundApiProxy, 'callBackground').mockImplementation(async (name) =>
    name.endsWith('fetchAccountHistory') ? { txs, isUnanswered, addressMap: {} } : undefined,
  )
})
afterEach(() => {
  cleanup()
  vi.restoreAllMocks()
})

it('says that nothing was paid only once the server has said so', async () => {
  const tab = { accountId: 'me', networkId: 'evm--1', token: { address: '' } } as TokenTab
  const { result } = renderHook(() => useTokenHistory(tab), { wrapper: ProviderJotaiContextHistoryList })
  // The first answer is unanswered and empty, which must leave txs undefined instead of [].
  await vi.waitFor(() => expect(result.current.hasFailed).toBe(true))
  expect(result.current.txs).toBeUndefined()
  isUnanswered = false
  await act(() => result.current.reload())
  expect(result.current).toMatchObject({ hasFailed: false, txs: [] })

  // Without the server, only what was sent from here is known for sure.
  txs = [txOf('own'), txOf('old')]
  await act(() => result.current.reload())
  isUnanswered = true
  txs = [txOf('own')]
  await act(() => result.current.reload())
  // The last answer knows only 'own', yet 'old' stays because the server had told of it in the
  // round before.
  expect(result.current).toMatchObject({ hasFailed: true, txs: [{ id: 'own' }, { id: 'old' }] })
})
