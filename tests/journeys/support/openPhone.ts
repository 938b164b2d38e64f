import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { chromium } from 'playwright-core'
import type { Browser, BrowserContext, BrowserContextOptions, Page } from 'playwright-core'
import { expect, onTestFailed } from 'vitest'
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

const disabledFeatures = [
  // The driver's own list, which this one replaces, would also take all storage from sites in frames.
  'DestroyProfileOnBrowserClose',
  'PaintHolding',
  // A process in reserve for each page. Here, few are ever used.
  'SpareRendererForSitePerProcess',
  'Translate',
  // Two hidden pages for the address bar, loaded with each window. Opening a phone takes twice as long with them.
  'WebUIOmniboxAimPopup',
  'WebUIOmniboxPopup',
]

const settings = [
  `--disable-features=${disabledFeatures.join(',')}`,
  '--disable-background-networking',
  '--disable-component-update',
  '--disable-sync',
  '--no-first-run',
]

/** By what their cameras see. */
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
  // One that crashed or didn't start can't serve the next phone.
  const forget = () => browsers.delete(sight)
  browser.then((started) => started.once('disconnected', forget), forget)
  return browser
}

/** A browser that is started and closed with the phone, so that its files can be reached in between. */
const launchWithProfile = (profile: string, options: BrowserContextOptions): Promise<BrowserContext> =>
  chromium.launchPersistentContext(profile, { executablePath, args: settings, ...options })

type Sites = Pick<Awaited<ReturnType<typeof runWebSites>>, 'browserSettings'>

const contexts = new Set<BrowserContext>()

const remember = (context: BrowserContext) => {
  contexts.add(context)
  context.once('close', () => contexts.delete(context))
}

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
    args: ['--headless=new', ...settingsOf(sight), ...extension, ...sites.browserSettings],
    ...options,
  })
  context.once('close', () => void rm(folder, { recursive: true, force: true, maxRetries: 5 }))
  return context
}

/** Says what stood there when a journey failed: on another machine, nothing else does. */
export const tellWhenFailed = ({ page, errors }: Pick<Phone, 'page' | 'errors'>) => {
  const { currentTestName } = expect.getState()
  if (!currentTestName) return
  onTestFailed(async () => {
    const text = await page.innerText('body', { timeout: 2000 }).catch(() => 'The page is gone.')
    const shown = text.replaceAll(/\s+/g, ' ').slice(0, 1000)
    console.error([`${currentTestName}, at ${page.url()}:`, shown, ...errors.slice(-5)].join('\n'))
  })
}

/**
 * A fresh profile in a window of phone size. Phones share one browser, also those of the files that follow, except
 * where a camera sees something or `sites` open in the wallet.
 */
export const openPhone = async ({
  url,
  film,
  pageTitle,
  sites,
  profile,
  ...more
}: {
  url: string
  sites?: Sites
  /** A folder that outlives the phone. */
  profile?: string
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
  const openContext = async () => {
    if (sites) return launchWithSites({ url, sites, sight: { film, pageTitle }, options })
    if (profile) return launchWithProfile(profile, options)
    return (await launch({ film, pageTitle })).newContext(options)
  }
  const context = await openContext()
  remember(context)
  const page = context.pages()[0] ?? (await context.newPage())
  const errors: string[] = []
  page.on('console', (message) => {
    if (message.type() === 'error') errors.push(message.text())
  })
  page.on('pageerror', (error) => errors.push(String(error)))
  tellWhenFailed({ page, errors })
  await page.goto(createFirstAddress(url))
  // Another visit before the browser has its key would leave it without one.
  await page.waitForURL((address) => !address.hash)
  return { page, errors, close: () => context.close() }
}

/** At the end of a file. The next one finds the usual browser open: starting one takes longer than many a journey. */
export const closePhones = async (): Promise<void> => {
  // A browser that crashed is closed already.
  await Promise.all([...contexts].map((context) => context.close().catch(() => undefined)))
  await closeBrowsers([...browsers.keys()].filter((sight) => sight !== undefined))
}

/** All of them, unless told which: a script that opened phones doesn't end while one runs. */
export const closeBrowsers = async (sights = [...browsers.keys()]): Promise<void> => {
  await Promise.all(sights.map(async (sight) => (await browsers.get(sight)?.catch(() => undefined))?.close()))
}
