/*
 * Checks that fetchAggregateTokens stops waiting for a sync that never settles and falls back to
 * an empty map.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { fetchAggregateTokens } from './readTokenRecords'

afterEach(() => void vi.useRealTimers())

it('keeps no amounts back for a server that never says which tokens are one asset', async () => {
  vi.spyOn(backgroundApiProxy, 'callBackground').mockImplementation(async (key) =>
    key === 'serviceSetting.syncWalletConfig' ? new Promise(() => {}) : undefined,
  )
  // Only setTimeout is faked, so the two seconds pass at once while promises settle as usual.
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  const fetching = fetchAggregateTokens()
  await vi.advanceTimersByTimeAsync(2000)
  expect(await fetching).toEqual({})
})
