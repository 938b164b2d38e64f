/*
 * Checks the animated code against a fake encoder and fake timers, and the message for a text that
 * is too long.
 */
import { act, cleanup, render } from '@testing-library/react'
import { IntlProvider } from 'react-intl'
import { afterEach, expect, test, vi } from 'vitest'
import { QRCode, type QRCodeProps } from './QRCode'

afterEach(() => {
  cleanup()
  vi.useRealTimers()
})

/**
 * The provider has no messages, and the empty `onError` keeps the complaints about that out of the
 * output.
 */
const draw = (props: Partial<QRCodeProps>) => (
  <IntlProvider locale="en" onError={() => undefined}>
    <QRCode size={100} {...props} />
  </IntlProvider>
)

test('a long message is shown part after part, and begins anew when it changes', () => {
  vi.useFakeTimers()
  const nextPart = vi.fn(() => `PART${nextPart.mock.calls.length}`)
  const createEncoder = vi.fn(() => ({ nextPart }))
  const valueUr = { createEncoder }
  const { container, rerender, unmount } = render(draw({ drawType: 'animated', valueUr }))
  const drawn = () => container.querySelector('path')?.getAttribute('d')
  expect(drawn()).toBeUndefined()

  // The default interval is 100 ms, so each step of 100 brings exactly one part.
  act(() => void vi.advanceTimersByTime(100))
  const first = drawn()
  act(() => void vi.advanceTimersByTime(100))
  expect(nextPart).toHaveBeenCalledTimes(2)
  expect(drawn()).not.toBe(first)

  // A new interval starts the effect again, hence the second encoder.
  rerender(draw({ drawType: 'animated', valueUr, interval: 300 }))
  expect(createEncoder).toHaveBeenCalledTimes(2)
  unmount()
  vi.advanceTimersByTime(1000)
  // Still two: the timer of 300 ms hadn't fired before unmounting, which cleared it.
  expect(nextPart).toHaveBeenCalledTimes(2)
})

test('a text that fits no code is told instead of drawn', () => {
  // Even at low correction the largest QR code holds 2953 bytes, fewer than these 3000.
  const { container } = render(draw({ value: 'a'.repeat(3000) }))
  expect(container.querySelector('path')).toBeNull()
  expect(container.textContent).not.toBe('')
})
