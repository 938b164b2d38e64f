/*
 * Checks where `usePageFocus` puts the focus when a covered page is on top again. `Covered` stands
 * for a page that was there from the start, and its `isTop` plays the page above opening and
 * closing. Fake timers hold back the hook's waits, so each step can be looked at before and after
 * them.
 */
import { act, render, screen } from '@testing-library/react'
import { expect, test, vi } from 'vitest'
import { Stack } from '../../primitives/stacks'
import { usePageFocus } from './usePageFocus'

function Covered({ isTop, hasOpener = true }: { isTop: boolean; hasOpener?: boolean }) {
  const box = usePageFocus({ isTop, comesIn: false })
  return (
    <Stack ref={box} testID="page" tabIndex={-1} dataSet={{ page: '' }} inert={!isTop}>
      {hasOpener && <button type="button">Open</button>}
    </Stack>
  )
}

test('a page takes the focus when what had it goes just after the page above', () => {
  vi.useFakeTimers()
  const { rerender } = render(<Covered isTop />)
  screen.getByText('Open').focus()
  rerender(<Covered isTop={false} />)
  // The focus has to be on the body, since the hook moves only a lost one.
  act(() => (document.activeElement as HTMLElement).blur())
  rerender(<Covered isTop />)
  expect(document.activeElement).toBe(screen.getByText('Open'))

  // The opener goes after it got the focus back. Nothing moves until the hook's timer of 1000 ms
  // finds the focus lost and gives it to the page.
  rerender(<Covered isTop hasOpener={false} />)
  expect(document.activeElement).toBe(document.body)
  vi.advanceTimersByTime(2000)
  expect(document.activeElement).toBe(screen.getByTestId('page'))
  vi.useRealTimers()
})

test('what is typed on after the page above has closed doesn’t reach what it had covered', () => {
  vi.useFakeTimers()
  const { rerender } = render(<Covered isTop />)
  const site = screen.getByText('Open')
  site.focus()
  rerender(<Covered isTop={false} />)
  const field = document.createElement('input')
  document.body.append(field)
  field.focus()
  // Looks up the focused element at each call: first the field, then the body once the field is
  // gone.
  const type = () =>
    document.activeElement?.dispatchEvent(new KeyboardEvent('keydown', { key: '6', bubbles: true }))
  type()
  field.remove()
  // Keys come 400 ms apart, so the last is fresh when the page is uncovered and the page itself
  // must take the focus first.
  for (let keys = 0; keys < 6; keys++) {
    vi.advanceTimersByTime(400)
    type()
  }
  rerender(<Covered isTop />)
  expect(document.activeElement).toBe(screen.getByTestId('page'))
  // Less than the 1000 ms of the settling timer, so it's the pause in typing that brings the focus
  // back to the button.
  vi.advanceTimersByTime(600)
  expect(document.activeElement).toBe(site)
  vi.useRealTimers()
})
