import type { Page } from 'playwright-core'

/** Sends the app to the background for some minutes. */
export const leaveFor = async (page: Page, minutes: number): Promise<void> => {
  const setState = (state: string) =>
    page.evaluate((visibilityState) => {
      Object.defineProperty(document, 'visibilityState', { value: visibilityState, configurable: true })
      document.dispatchEvent(new Event('visibilitychange'))
    }, state)
  await setState('hidden')
  await page.clock.setFixedTime((await page.evaluate(() => Date.now())) + minutes * 60_000)
  await setState('visible')
}
