import { chromium } from 'playwright-core'
import type { Browser, BrowserContextOptions, Page } from 'playwright-core'
import { createFirstAddress } from './startApp'

export type Phone = {
  page: Page
  /** What the page's console reported as errors, and what it threw. */
  errors: string[]
  close: () => Promise<void>
}

const executablePath = process.env.CHROME ?? '/usr/bin/chromium'

let browser: Promise<Browser> | undefined
const launch = () =>
  (browser ??= chromium.launch({
    executablePath,
    args: [
      '--disable-background-networking',
      '--disable-component-update',
      '--disable-sync',
      '--no-first-run',
    ],
  }))

/** A fresh profile in a window of phone size; all phones of one test file share one browser. */
export const openPhone = async ({
  url,
  ...options
}: { url: string } & BrowserContextOptions): Promise<Phone> => {
  const context = await (
    await launch()
  ).newContext({
    viewport: { width: 390, height: 844 },
    deviceScaleFactor: 2,
    hasTouch: true,
    isMobile: true,
    ...options,
  })
  const page = await context.newPage()
  const errors: string[] = []
  page.on('console', (message) => {
    if (message.type() === 'error') errors.push(message.text())
  })
  page.on('pageerror', (error) => errors.push(String(error)))
  await page.goto(createFirstAddress(url))
  // Another visit before the browser has its key would leave it without one.
  await page.waitForURL((address) => !address.hash)
  return { page, errors, close: () => context.close() }
}

export const closePhones = async (): Promise<void> => {
  const running = browser
  browser = undefined
  // One that didn't start has failed the tests already; what they started beside it must still end.
  await (await running?.catch(() => undefined))?.close()
}
