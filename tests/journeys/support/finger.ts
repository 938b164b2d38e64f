import type { Locator } from 'playwright-core'
import { vi } from 'vitest'

type Place = { x: number; y: number }

/** Where a thumb meets what can be pressed: it is in sight, nothing covers it, it isn't off, and its page has come in. */
const findPlace = (target: Locator): Promise<Place | undefined> =>
  target.evaluateAll((elements) => {
    if (window.softKeyboard === 'moving') return undefined
    const moving = document
      .getAnimations()
      .map(({ effect }) => (effect instanceof KeyframeEffect ? effect.target : null))
    for (const element of elements) {
      const { left, top, width, height } = element.getBoundingClientRect()
      // Below the middle: that misses a button which moves up by a few points only.
      const place = { x: left + width / 2, y: top + height * 0.8 }
      const isOnTop = element.contains(document.elementFromPoint(place.x, place.y))
      const isOff = element.closest('[aria-disabled=true], :disabled')
      if (isOnTop && !isOff && !moving.some((box) => box?.contains(element.parentElement))) return place
    }
    return undefined
  })

const waitForPlace = async (target: Locator): Promise<Place> => {
  const look = async () => (await findPlace(target)) ?? Promise.reject(new Error('Not yet'))
  const place = await vi.waitFor(look, { timeout: 30_000 }).catch(() => undefined)
  if (!place) throw new Error(`Nobody can press ${String(target)}`)
  return place
}

/**
 * Taps as soon as the button can be pressed. Whoever waits until it stands still, as `click` does, never notices that
 * it slides away beneath a finger.
 */
export const tap = async (target: Locator, times = 1): Promise<void> => {
  const { x, y } = await waitForPlace(target)
  for (let time = 0; time < times; time++) await target.page().touchscreen.tap(x, y)
}

/** Puts the finger down there and moves it up by so many points, which scrolls a list. */
export const dragUp = async (target: Locator, way: number): Promise<void> => {
  const page = target.page()
  const { x, y } = await waitForPlace(target)
  const driver = await page.context().newCDPSession(page)
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...touchPoints: Place[]) =>
    driver.send('Input.dispatchTouchEvent', { type, touchPoints })
  await touch('touchStart', { x, y })
  const steps = 10
  for (let step = 1; step <= steps; step++) await touch('touchMove', { x, y: y - (way * step) / steps })
  // A finger that leaves at full speed throws the list, and the next tap only stops it.
  await page.waitForTimeout(100)
  await touch('touchEnd')
  await driver.detach()
}
