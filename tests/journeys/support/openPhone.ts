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

/** What a page's camera sees: a film, or another page of the same phone. */
type Sight = { film?: string; pageTitle?: string }

const browsers = new Map<string | undefined, Promise<Browser>>()

const launch = ({ film, pageTitle }: Sight): Promise<Browser> => {
  const sight = film ?? pageTitle
  const running = browsers.get(sight)
  if (running) return running
  const browser = chromium.launch({
    executablePath,
    args: [
      '--disable-background-networking',
      '--disable-component-update',
      '--disable-sync',
      '--no-first-run',
      ...(film ? ['--use-fake-device-for-media-stream', `--use-file-for-fake-video-capture=${film}`] : []),
      ...(pageTitle ? [`--auto-select-tab-capture-source-by-title=${pageTitle}`] : []),
    ],
  })
  browsers.set(sight, browser)
  return browser
}

/** A fresh profile in a window of phone size; all phones of one test file share one browser. */
export const openPhone = async ({
  url,
  film,
  pageTitle,
  ...options
}: {
  url: string
} & Sight &
  BrowserContextOptions): Promise<Phone> => {
  const context = await (
    await launch({ film, pageTitle })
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
