/*
 * Renders the whole provider to check two things: when its children appear and render again, and
 * that formatted times follow the device's time zone. The language arrives through a promise, so
 * each test lets an empty async `act` pass before it looks at the page.
 */
import { act, render, screen } from '@testing-library/react'
import { FormattedDate, FormattedMessage } from 'react-intl'
import { expect, test, vi } from 'vitest'
import { platform } from '@platform/index'
import type { createMemoryAppState } from '@platform/memory/appState'
import { ETranslations } from '@shared/locale/ETranslations'
import { ConfigProvider } from './ConfigProvider'

test('the screens show once their language is there, and a change of theme renders none of them again', async () => {
  const rendered = vi.fn()
  const onLocaleChange = vi.fn()
  function Screen() {
    rendered()
    return <FormattedMessage id={ETranslations.global_cancel} />
  }
  // Made once and used in both renders: React skips an element that is the same object, so a
  // second call of `rendered` could only come from a context that changed.
  const screenElement = <Screen />
  const show = (theme: 'light' | 'dark') => (
    <ConfigProvider theme={theme} locale="en" onLocaleChange={onLocaleChange} HyperlinkText={() => null}>
      {screenElement}
    </ConfigProvider>
  )
  const { rerender, container } = render(show('light'))
  expect(container.textContent).toBe('')
  await act(async () => undefined)
  expect(screen.getByText('Cancel')).toBeDefined()
  expect(onLocaleChange).toHaveBeenCalledExactlyOnceWith('en')

  rerender(show('dark'))
  expect(document.documentElement.dataset.theme).toBe('dark')
  expect(rendered).toHaveBeenCalledTimes(1)
})

// Noon UTC in July is 2 PM in Berlin, 9 PM in Tokyo and 1 PM in Lagos. In December, Berlin and
// Lagos are both an hour ahead of UTC, so only the July offset tells them apart.
test.each([
  ['another hour', 'Asia/Tokyo', '9:00 PM'],
  ['the same hour, but no summer time', 'Africa/Lagos', '1:00 PM'],
])('who comes back in a place with %s reads its times', async (_name, place, expected) => {
  const appState = platform.appState as ReturnType<typeof createMemoryAppState>
  // Only `Date` is faked, so timers and promises go on by themselves.
  vi.useFakeTimers({ now: new Date('2026-12-01'), toFake: ['Date'] })
  vi.stubEnv('TZ', 'Europe/Berlin')
  render(
    <ConfigProvider theme="light" locale="en" HyperlinkText={() => null}>
      <FormattedDate value={Date.UTC(2026, 6, 1, 12)} timeStyle="short" />
    </ConfigProvider>,
  )
  await act(async () => undefined)
  screen.getByText(/^2:00\sPM$/)
  act(() => appState.change('background'))
  vi.stubEnv('TZ', place)
  // The change of state makes the provider read the time zone again, and the async `act` waits for
  // the new formatters.
  await act(async () => appState.change('active'))
  expect(document.body.textContent.replace(/\s/u, ' ')).toBe(expected)
  vi.unstubAllEnvs()
  vi.useRealTimers()
})
