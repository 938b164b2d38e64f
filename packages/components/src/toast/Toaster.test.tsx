/*
 * Checks how long notices stay, by rendering Toaster and sending notices through showMessage. One
 * test runs on real time, the other on a fake clock with a changing app state.
 */
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react'
import { beforeEach, expect, test, vi } from 'vitest'
import { platform } from '@platform/index'
import type { createMemoryAppState } from '@platform/memory/appState'
import { SizableText } from '../primitives/SizableText'
import { showMessage } from './showMessage'
import { Toaster } from './Toaster'

const appState = platform.appState as ReturnType<typeof createMemoryAppState>

beforeEach(() => {
  // Fills in getAnimations only where the test's DOM lacks it, reporting no running animations.
  Element.prototype.getAnimations ??= () => []
})

const show = (text: string, notice: { duration: number; mustBeSeen?: boolean }) =>
  act(() => void showMessage({ ...notice, renderContent: () => <SizableText>{text}</SizableText> }))

// No mouseLeave follows the mouseEnter, so a notice that waited for the mouse to go would never
// leave.
test('a notice goes in its time, also after a tap, which a browser reports as a mouse that stays', async () => {
  render(<Toaster />)
  show('Copied', { duration: 100 })
  fireEvent.mouseEnter(screen.getByText('Copied'))
  await waitFor(() => expect(screen.queryByText('Copied')).toBeNull())
})

// Both notices have 5000 ms and use 3000 before the app goes to the background. 'Copied' runs out
// there, while 'Refused' keeps its last 2000 through the absence and the inert container. After
// that, 1000 ms leave it standing and 2000 more remove it, so its time resumes rather than
// starting afresh.
test('what must be seen waits for whoever is away, or has locked the app', async () => {
  vi.useFakeTimers()
  const { container } = render(<Toaster />)
  const readShown = async (afterMs: number) => {
    await act(() => vi.advanceTimersByTimeAsync(afterMs))
    return ['Copied', 'Refused'].filter((text) => screen.queryByText(text))
  }
  show('Copied', { duration: 5000 })
  show('Refused', { duration: 5000, mustBeSeen: true })
  expect(await readShown(3000)).toEqual(['Copied', 'Refused'])
  appState.change('background')
  expect(await readShown(60_000)).toEqual(['Refused'])
  container.inert = true
  appState.change('active')
  expect(await readShown(60_000)).toEqual(['Refused'])
  container.inert = false
  expect(await readShown(1000)).toEqual(['Refused'])
  expect(await readShown(2000)).toEqual([])
  vi.useRealTimers()
})
