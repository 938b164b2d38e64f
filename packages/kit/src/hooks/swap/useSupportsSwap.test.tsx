import { renderHook, waitFor } from '@testing-library/react'
import { expect, it, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useSupportsSwap } from './useSupportsSwap'

it('knows of each network for itself, and nothing before it is told', async () => {
  const answers: Record<string, (isSupportSwap: boolean) => void> = {}
  vi.spyOn(backgroundApiProxy, 'callBackground').mockImplementation(
    (_, query) =>
      new Promise((resolve) => {
        const { networkId } = Object(query)
        answers[networkId] = (isSupportSwap) => resolve({ isSupportSwap })
      }),
  )
  const { result, rerender } = renderHook(({ networkId }) => useSupportsSwap(networkId), {
    initialProps: { networkId: 'evm--1' },
  })
  expect(result.current).toBeUndefined()
  await vi.waitFor(() => answers['evm--1'](true))
  await waitFor(() => expect(result.current).toBe(true))
  rerender({ networkId: 'ton--mainnet' })
  expect(result.current).toBeUndefined()
  await vi.waitFor(() => answers['ton--mainnet'](false))
  await waitFor(() => expect(result.current).toBe(false))
  rerender({ networkId: 'evm--1' })
  expect(result.current).toBe(true)
})
