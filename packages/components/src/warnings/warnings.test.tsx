/*
 * Tests which warnings are told to a screen reader and when, and that the button is described by
 * them. The tests draw alerts inside a provider, move fake time on and read the live region into
 * which announcements go.
 */
import { act, cleanup, render, screen } from '@testing-library/react'
import { RawIntlProvider } from 'react-intl'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { appLocale } from '@shared/locale/appLocale'
import { Button } from '../button/Button'
import { Alert } from '../status/Alert'
import { announce } from '../system/announce'
import { WarningsProvider } from './WarningsProvider'

beforeEach(() => vi.useFakeTimers())
afterEach(() => {
  cleanup()
  vi.useRealTimers()
})

const pass = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms))

/** What a screen reader has told since it was asked last. */
const hear = async () => {
  // Outlasts the 500 ms in which warnings are gathered.
  await pass(1000)
  const region = [...document.body.children].find(({ ariaLive }) => ariaLive)
  const news = region?.firstElementChild?.ariaLabel ?? ''
  // Emptied, so that the next hearing can't return old news.
  region?.replaceChildren()
  return news
}

/**
 * The first alert has no warning type and stands in every drawing, yet no expected text contains
 * it.
 */
const draw = (warnings: string[], { isCovered = false, canConfirm = true } = {}) => (
  <RawIntlProvider value={appLocale.intl}>
    <WarningsProvider>
      <div inert={isCovered}>
        <Alert title="Sent in about a minute" />
        {warnings.map((title) => (
          <Alert key={title} type="warning" title={title} />
        ))}
        {canConfirm && <Button variant="primary">Confirm</Button>}
      </div>
    </WarningsProvider>
  </RawIntlProvider>
)

test('what warns of a loss is told once when it comes, and read with the button as it stands there', async () => {
  const { rerender } = render(draw([]))
  expect(await hear()).toBe('')
  rerender(draw(['You lose 21.63%']))
  expect(await hear()).toBe('You lose 21.63%')

  // A new offer takes it away for a moment, and brings another figure.
  rerender(draw([]))
  // The warning returns within ten seconds with the same words: without their figures, both texts
  // read 'You lose %'. So it stays untold, while the button's description already has the new
  // figure.
  await pass(3000)
  rerender(draw(['You lose 1,021.7%']))
  expect(await hear()).toBe('')
  expect(screen.getByRole('button', { description: 'You lose 1,021.7%' })).toBeTruthy()

  rerender(draw(['You lose 21.7%', 'It may take anything']))
  expect(await hear()).toBe('It may take anything')
  rerender(draw([]))
  expect(screen.getByRole('button', { description: '' })).toBeTruthy()
  // After a minute the ten seconds of quiet are over, and the same words are news again.
  await pass(60_000)
  rerender(draw(['It may take anything']))
  expect(await hear()).toBe('It may take anything')
})

// The first case has no button, so nothing is looked at; in the second, the inert ancestor rules
// the warning out.
test.each([
  ['where nothing is confirmed', { canConfirm: false }],
  ['beneath a dialog or the lock', { isCovered: true }],
])('nothing is told %s', async (_where, state) => {
  render(draw(['Not backed up'], state))
  expect(await hear()).toBe('')
})

test('what was told isn’t found in the page once it may no longer hold', async () => {
  announce('You lose 20%')
  await pass(200)
  expect(screen.getByRole('img')).toBeTruthy()
  await pass(10_000)
  expect(screen.queryByRole('img')).toBeNull()
})
