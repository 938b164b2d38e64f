import type { Frame, Page } from 'playwright-core'
import { findFrame } from './openSite'

/** Searches from the browser's first page, as a user does. */
export const openInBrowser = async (page: Page, address: string): Promise<Frame> => {
  await page.getByTestId('browser-home-search').click()
  await page.getByTestId('explore-search-input').fill(address)
  await page.keyboard.press('Enter')
  return findFrame(page, address)
}
