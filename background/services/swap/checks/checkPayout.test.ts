/*
 * Checks for a coin and for a token that checkPayout answers 'possible' when the node fails at
 * once and when it never answers.
 */
import { expect, it, onTestFinished, vi } from 'vitest'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { createSwapToken } from '../../../testing/createSwapHistoryItem'
import { createTestBackground } from '../../../testing/createTestBackground'

it.each([
  ['NEAR', { networkId: presetNetworksMap.near.id }, 'ann.near'],
  [
    'USDC on Algorand',
    { networkId: presetNetworksMap.algo.id, contractAddress: '31566704' },
    'AAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAY5HFKQ',
  ],
])('takes the silence of a node for no refusal: %s', async (_what, fields, address) => {
  const { serviceAccountProfile, serviceSwap } = createTestBackground().backgroundApi
  const ask = vi.spyOn(serviceAccountProfile, 'sendProxyRequest')
  const check = () => serviceSwap.checkPayout({ token: createSwapToken(fields), address, amount: '1' })
  ask.mockRejectedValue(new Error('Offline'))
  expect(await check()).toBe('possible')
  // This promise never settles, so only the time limits inside checkPayout can end the wait.
  ask.mockReturnValue(new Promise(() => {}))
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  // The check has to start before the clock moves and be awaited after it; awaiting it first would
  // hang the test.
  const checking = check()
  await vi.advanceTimersByTimeAsync(10_000)
  expect(await checking).toBe('possible')
  // Guards against an answer of 'possible' that was given without asking the node at all.
  expect(ask).toHaveBeenCalled()
})
