import type { Page } from 'playwright-core'

/** A window beside the page. Beside another tab, the browser would draw the page once a second, and each press wait for it. */
export const openWindow = async (page: Page): Promise<Page> => {
  const opening = page.context().waitForEvent('page')
  await page.evaluate(() => void window.open('about:blank', '', 'popup,noopener'))
  return opening
}
