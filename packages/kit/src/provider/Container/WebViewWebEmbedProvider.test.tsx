/*
 * Renders the provider with a stubbed frame opener and sends the load event twice, to see that
 * there is one frame at a time and that the former one is closed.
 */
import { act, cleanup, render } from '@testing-library/react'
import { afterEach, expect, it, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { WebViewWebEmbedProvider } from './WebViewWebEmbedProvider'

afterEach(() => {
  cleanup()
  vi.restoreAllMocks()
})

it('opens the hidden page when somebody needs it, and a fresh one in its place the next time', async () => {
  const close = vi.fn()
  // Both rounds get the same close function, so its calls add up over the whole test.
  const open = vi.spyOn(backgroundApiProxy, 'openWebEmbedFrame').mockReturnValue({ lead: vi.fn(), close })
  const { container } = render(<WebViewWebEmbedProvider />)
  const listFrames = () => [...container.querySelectorAll('iframe')]
  expect(listFrames()).toEqual([])

  for (const count of [1, 2]) {
    await act(async () => void appEventBus.emit(EAppEventBusNames.LoadWebEmbedWebView, undefined))
    // Waits, as the frame need not have been opened by the time act returns.
    await vi.waitFor(() => expect(open).toHaveBeenCalledTimes(count))
    // Round 1 expects 0 calls and round 2 expects 1: the new key makes React unmount the first
    // frame, which has to close what it opened.
    expect(close).toHaveBeenCalledTimes(count - 1)
    const [frame, ...others] = listFrames()
    expect(others).toEqual([])
    expect(open).toHaveBeenLastCalledWith(expect.objectContaining({ frame, isApi: true }))
  }
})
