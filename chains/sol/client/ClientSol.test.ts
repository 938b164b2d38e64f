/*
 * Checks the path on which every attempt of getLatestBlockHash fails: the error that comes out
 * keeps its technical message, while the user gets a translated text.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { getErrorText } from '@shared/errors/getErrorText'
import { createStatusError } from '../../base/nodes/createStatusError'
import type { VaultBackground } from '../../base/types'
import { ClientSol } from './ClientSol'

test('a node that stays at its limit is told as that, in the user’s language', async () => {
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  const getCustomRpcForNetwork = () => Promise.reject(createStatusError({ status: 429 }))
  const backgroundApi = { serviceCustomRpc: { getCustomRpcForNetwork } } as unknown as VaultBackground
  const asking = new ClientSol({ networkId: 'sol--101', backgroundApi }).getLatestBlockHash()
  // Caught before the timers run, so that the rejection is never unhandled.
  const failure = asking.catch((error: unknown) => error)
  // Five failed attempts wait 1000 ms each, so five seconds pass here at once.
  await vi.runAllTimersAsync()
  expect(await failure).toMatchObject({ message: expect.stringContaining('retry times exceeded') })
  expect(getErrorText(await failure)).toBe('Too many requests. Wait a moment and try again.')
})
