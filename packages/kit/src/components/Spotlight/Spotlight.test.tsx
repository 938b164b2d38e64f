/*
 * Follows one spotlight through its life on a fake clock: held back while the app is locked, shown
 * after unlocking, delayed again when its page comes back, and gone for good once confirmed.
 * Password and spotlight state live in global atoms, which are therefore reset after each test.
 */
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react'
import { RawIntlProvider } from 'react-intl'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import {
  ESpotlightTour,
  passwordAtom,
  passwordPersistAtom,
  spotlightPersistAtom,
} from '@background/states/atoms'
import { JOTAI_RESET } from '@background/states/JOTAI_RESET'
import { OverlayContainer, Portal } from '@components/index'
import { appLocale } from '@shared/locale/appLocale'
import { Spotlight } from './Spotlight'

const tourName = ESpotlightTour.allNetworkAccountValue

// With void the hook returns nothing, as Vitest would take a returned function for a cleanup.
beforeEach(() => void vi.useFakeTimers())
afterEach(async () => {
  cleanup()
  vi.useRealTimers()
  await Promise.all([passwordPersistAtom.set(JOTAI_RESET), spotlightPersistAtom.set(JOTAI_RESET)])
})

/**
 * Brings its own portal container under the name meant for spotlight overlays.
 */
function Page({ isVisible }: { isVisible: boolean }) {
  return (
    <RawIntlProvider value={appLocale.intl}>
      <Spotlight tourName={tourName} message="Explained" isVisible={isVisible} delayMs={500}>
        <b>worth</b>
      </Spotlight>
      <OverlayContainer>
        <Portal.Container name={Portal.Constant.SPOTLIGHT_OVERLAY_PORTAL} />
      </OverlayContainer>
    </RawIntlProvider>
  )
}

/**
 * The async variant also lets promises settle between timers, and act applies the renders that
 * follow.
 */
const pass = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms))
const isShown = () => screen.queryByText('Explained') !== null

it('explains a thing once, after its delay, to who has unlocked the app', async () => {
  await passwordPersistAtom.set((state) => ({ ...state, isPasswordSet: true }))
  await passwordAtom.set((state) => ({ ...state, unLock: false }))
  const { rerender } = render(<Page isVisible />)
  // Twice the delay of 500 ms, so it is the lock that holds the message back, not the clock.
  await pass(1000)
  expect(isShown()).toBe(false)
  // No time passes here: the delay has already run out while the app was locked.
  await act(() => passwordAtom.set((state) => ({ ...state, unLock: true })))
  expect(isShown()).toBe(true)

  rerender(<Page isVisible={false} />)
  await pass(2000)
  rerender(<Page isVisible />)
  // Hiding the page has started the delay over: nothing at 499 ms, the message at 500.
  await pass(499)
  expect(isShown()).toBe(false)
  await pass(1)
  expect(isShown()).toBe(true)

  fireEvent.click(screen.getByText('Got it'))
  await pass(0)
  await pass(2000)
  // The explained element itself stays, and exactly once.
  expect([isShown(), screen.getAllByText('worth').length]).toEqual([false, 1])
  // Coming back into view would start a new delay, but not after "Got it".
  rerender(<Page isVisible={false} />)
  rerender(<Page isVisible />)
  await pass(2000)
  expect(isShown()).toBe(false)
})
