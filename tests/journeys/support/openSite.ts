import type { Frame, Page } from 'playwright-core'
import { expect } from 'vitest'
import type {} from '../sites/SitesPage'

export const findFrame = async (page: Page, address: string): Promise<Frame> => {
  const find = () => page.frames().find((frame) => frame.url() === address)
  await expect.poll(() => Boolean(find())).toBe(true)
  const frame = find()
  if (!frame) throw new Error(`No frame at ${address}`)
  await frame.waitForLoadState()
  // For a moment, the browser still hands taps to what was there before.
  await page.waitForTimeout(300)
  return frame
}

/** In a frame of the page that `runSites` serves. */
export const openSite = async (page: Page, address: string) => {
  const index = await page.evaluate((target) => window.wallet.open(target), address)
  return { index, frame: await findFrame(page, address) }
}
