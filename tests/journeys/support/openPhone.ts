import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { chromium } from 'playwright-core'
import type { Browser, BrowserContext, BrowserContextOptions, Page } from 'playwright-core'
import { createWebViewExtension } from '../../../scripts/lib/webViewExtension.mjs'
import type { runWebSites } from './runWebSites'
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

const settings = [
  '--disable-background-networking',
  '--disable-component-update',
  '--disable-sync',
  '--no-first-run',
]

const browsers = new Map<string | undefined, Promise<Browser>>()

const settingsOf = ({ film, pageTitle }: Sight): string[] => [
  ...settings,
  ...(film ? ['--use-fake-device-for-media-stream', `--use-file-for-fake-video-capture=${film}`] : []),
  ...(pageTitle ? [`--auto-select-tab-capture-source-by-title=${pageTitle}`] : []),
]

const launch = ({ film, pageTitle }: Sight): Promise<Browser> => {
  const sight = film ?? pageTitle
  const running = browsers.get(sight)
  if (running) return running
  const browser = chromium.launch({ executablePath, args: settingsOf({ film, pageTitle }) })
  browsers.set(sight, browser)
  return browser
}

type Sites = Pick<Awaited<ReturnType<typeof runWebSites>>, 'browserSettings'>

const contexts = new Set<BrowserContext>()

/** A browser of its own, with the extension that lets the wallet show sites in frames. */
const launchWithSites = async ({
  url,
  sites,
  sight,
  options,
}: {
  url: string
  sites: Sites
  sight: Sight
  options: BrowserContextOptions
}): Promise<BrowserContext> => {
  const folder = await mkdtemp(join(tmpdir(), 'kelvra-phone-'))
  const { origin } = new URL(url)
  const extension = createWebViewExtension({ origin, folder: join(folder, 'extension') })
  const context = await chromium.launchPersistentContext(join(folder, 'profile'), {
    executablePath,
    // The small browser that is used otherwise takes no extensions.
    headless: false,
    ignoreDefaultArgs: ['--disable-extensions'],
    args: [
      '--headless=new',
      // In place of the driver's own list, which takes all storage from sites in frames.
      '--disable-features=Translate',
      ...settingsOf(sight),
      ...extension,
      ...sites.browserSettings,
    ],
    ...options,
  })
  contexts.add(context)
  context.once('close', () => {
    contexts.delete(context)
    void rm(folder, { recursive: true, force: true, maxRetries: 5 })
  })
  return context
}

/**
 * A fresh profile in a window of phone size. All phones of one test file share one browser, except those that open
 * `sites` in the wallet.
 */
export const openPhone = async ({
  url,
  film,
  pageTitle,
  sites,
  ...more
}: {
  url: string
  sites?: Sites
} & Sight &
  BrowserContextOptions): Promise<Phone> => {
  const options: BrowserContextOptions = {
    ...(film && { permissions: ['camera'] }),
    viewport: { width: 390, height: 844 },
    deviceScaleFactor: 2,
    hasTouch: true,
    isMobile: true,
    ...more,
  }
  const context = sites
    ? await launchWithSites({ url, sites, sight: { film, pageTitle }, options })
    : await (await launch({ film, pageTitle })).newContext(options)
  const page = sites ? context.pages()[0] : await context.newPage()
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
  // A browser that crashed is closed already.
  await Promise.all([...contexts].map((context) => context.close().catch(() => undefined)))
  // One that didn't start has failed the tests already; what they started beside it must still end.
  await Promise.all(running.map(async (browser) => (await browser.catch(() => undefined))?.close()))
}
