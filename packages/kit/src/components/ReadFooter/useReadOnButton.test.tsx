import { act, render } from '@testing-library/react'
import { RawIntlProvider } from 'react-intl'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { Alert } from '@components/index'
import { WarningsProvider } from '@components/warnings/WarningsProvider'
import { appLocale } from '@shared/locale/appLocale'
import { useReadOnButton } from './useReadOnButton'

/** All that warns is in sight at once. */
class SeesAll {
  constructor(private readonly tell: (entries: object[]) => void) {}
  observe() {
    const box = { bottom: 1 }
    this.tell([{ isIntersecting: true, boundingClientRect: box, intersectionRect: box }])
  }
  disconnect() {}
}

beforeEach(() => {
  vi.useFakeTimers()
  vi.stubGlobal('IntersectionObserver', SeesAll)
})
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

const Button = () => {
  const { confirmButtonProps } = useReadOnButton({ onConfirm: () => {} })
  return <button disabled={Boolean(confirmButtonProps?.disabled)} />
}

it('rests until its page has stood there for a moment, and again once something else warns', () => {
  const draw = (warning?: string) => (
    <RawIntlProvider value={appLocale.intl}>
      <WarningsProvider>
        {warning && <Alert type="warning" title={warning} />}
        <Button />
      </WarningsProvider>
    </RawIntlProvider>
  )
  const { getByRole, rerender } = render(draw())
  const isOff = () => getByRole('button').matches(':disabled')
  const rest = () => act(() => vi.advanceTimersByTime(1000))
  // A late second tap on "Next" pays nothing.
  expect(isOff()).toBe(true)
  rest()
  expect(isOff()).toBe(false)
  rerender(draw('A thief'))
  expect(isOff()).toBe(true)
  // Whoever taps on hasn't read it.
  for (let taps = 0; taps < 5; taps++) {
    act(() => vi.advanceTimersByTime(400))
    act(() => void window.dispatchEvent(new Event('pointerdown')))
    expect(isOff()).toBe(true)
  }
  rest()
  expect(isOff()).toBe(false)
})
