import type { Page } from 'playwright-core'

/** From its next address on, the page hears of a step through its history only once it was taken, as on older phones. */
export const tellStepsLate = async (page: Page): Promise<void> => {
  await page.addInitScript(() => {
    Reflect.deleteProperty(window, 'navigation')
    Reflect.deleteProperty(window, 'CloseWatcher')
  })
}
