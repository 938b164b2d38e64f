import { act, renderHook } from '@testing-library/react'
import { expect, it, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { useSupportsSwap } from './useSupportsSwap'

it('offers swaps on each network unless it was told before that there are none, and never on added ones', async () => {
  const { eth, ton, btc } = presetNetworksMap
  const answers: Record<string, (isSupportSwap: boolean) => void> = {}
  vi.spyOn(backgroundApiProxy, 'callBackground').mockImplementation(
    (_, query) =>
      new Promise((resolve, reject) => {
        const { networkId } = Object(query)
        if (networkId === btc.id) return reject(new Error('No answer'))
        answers[networkId] = (isSupportSwap) => resolve({ isSupportSwap })
      }),
  )
  const { result, rerender } = renderHook(useSupportsSwap, { initialProps: btc })
  await expect.poll(() => backgroundApiProxy.callBackground).toHaveBeenCalledOnce()
  expect(result.current).toEqual({ isOffered: true, isOff: false })
  rerender(ton)
  expect(result.current).toEqual({ isOffered: true, isOff: false })
  await vi.waitFor(() => answers[ton.id]?.(false))
  // Vanishing, it would move the actions beside it. Pressed, it would lead nowhere.
  await act(() => new Promise((resolve) => setTimeout(resolve)))
  expect(result.current).toEqual({ isOffered: true, isOff: true })
  rerender(eth)
  expect(result.current).toEqual({ isOffered: true, isOff: false })
  rerender(ton)
  expect(result.current.isOffered).toBe(false)
  rerender({ ...eth, id: 'evm--777', isCustomNetwork: true })
  expect(result.current.isOffered).toBe(false)
})
