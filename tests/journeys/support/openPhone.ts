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

const browsers = new Map<string | undefined, Promise<Browser>>()

const launch = (film?: string): Promise<Browser> => {
  const running = browsers.get(film)
  if (running) return running
  const browser = chromium.launch({
    executablePath,
    args: [
      '--disable-background-networking',
      '--disable-component-update',
      '--disable-sync',
      '--no-first-run',
      ...(film ? ['--use-fake-device-for-media-stream', `--use-file-for-fake-video-capture=${film}`] : []),
    ],
  })
  browsers.set(film, browser)
  return browser
}

/** A fresh profile in a window of phone size; all phones of one test file share one browser. */
export const openPhone = async ({
  url,
  film,
  ...options
}: {
  url: string
  /** What the camera sees, from `filmCodes`. */
  film?: string
} & BrowserContextOptions): Promise<Phone> => {
  const context = await (
    await launch(film)
  ).newContext({
    ...(film && { permissions: ['camera'] }),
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
  const running = [...browsers.values()]
  browsers.clear()
  // One that didn't start has failed the tests already; what they started beside it must still end.
  await Promise.all(running.map(async (browser) => (await browser.catch(() => undefined))?.close()))
}
