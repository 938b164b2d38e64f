/*
 * Tests how a site is shown in the app's browser: its place in the window, the way back, warnings,
 * and what happens where no site can be embedded. The sites share one simple page whose links lead
 * to a second path, a dangerous host and an unencrypted one. Most checks read the host in the bar,
 * which must fit the page shown after each step. Steps back go through the page's own history, so
 * their number and order matter.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { EHostSecurityLevel } from '@shared/enums/hostSecurityLevel'
import { createWallet } from './support/createWallet'
import { openInBrowser } from './support/openInBrowser'
import { openPhone } from './support/openPhone'
import { findFrame } from './support/openSite'
import { runApp } from './support/runApp'
import { runWebSites } from './support/runWebSites'

const app = await runApp()
const sites = await runWebSites(({ site, path }) => ({
  headers: { 'content-type': 'text/html' },
  body: `<!doctype html><title>${site}</title><h1>${site} ${path}</h1><a href="/next">Next</a>
    <a href="https://evil.example/">Prize</a> <a href="http://plain.example/">Plain</a>`,
}))

/**
 * The options decide what kind of browser is tested: with sites they are shown inside the app, and
 * without them the app has to open tabs of its own.
 */
const openBrowser = async (options: Partial<Parameters<typeof openPhone>[0]> = {}) => {
  const phone = await openPhone({ url: app.url, ...options })
  await createWallet(phone.page, { isBackedUp: false })
  await phone.page.getByTestId('tab-Discovery').click()
  return phone
}
const goBack = (page: Page) => page.evaluate(() => history.back())
/** Letter by letter, as they are seen from left to right. */
const hostOf = (page: Page) =>
  page.getByTestId('browser-bar-host').evaluate((bar) => {
    // The first text node is measured, so the whole host must be in one node.
    const text = document.createTreeWalker(bar, NodeFilter.SHOW_TEXT).nextNode()
    const letters = [...(text?.textContent ?? '')].map((letter, at) => {
      const place = document.createRange()
      // A range around a single letter tells where that letter is drawn. Offsets count UTF-16
      // units, which is the same as letters for plain host names.
      if (text) place.setStart(text, at)
      if (text) place.setEnd(text, at + 1)
      return { letter, left: place.getBoundingClientRect().left }
    })
    // Sorted by position, the letters read as the user sees them. In right-to-left layout that can
    // differ from the order in the document, which textContent would give.
    return letters
      .sort((one, other) => one.left - other.left)
      .map(({ letter }) => letter)
      .join('')
  })

test('a site has the window to itself, and is still there after other tabs and widths', async () => {
  const { page } = await openBrowser({ sites })
  const tabBar = page.getByRole('tablist')
  const first = await openInBrowser(page, 'https://one.example/')
  // The mark lives as long as this document does. Finding it again after other tabs and another
  // width proves that the frame was never reloaded.
  await first.evaluate('window.mark = "here"')
  expect(await tabBar.count()).toBe(0)

  await page.getByTestId('browser-bar-home').click()
  await tabBar.waitFor()
  // Starts with a digit, because right-to-left layout can move a leading digit to the other end.
  await openInBrowser(page, 'https://2-two.example/')
  await expect.poll(() => hostOf(page)).toBe('2-two.example')
  await page.getByTestId('browser-bar-tabs').click()
  await page.getByText('one', { exact: true }).click()
  await expect.poll(() => hostOf(page)).toBe('one.example')
  // From now on sites open in the tab for wide windows.
  await page.setViewportSize({ width: 1200, height: 800 })
  await goBack(page)
  await openInBrowser(page, 'https://three.example/')
  await goBack(page)
  await page.getByRole('button', { name: '3 tabs' }).click()
  await page.getByText('one', { exact: true }).click()
  await expect.poll(() => first.evaluate('window.mark')).toBe('here')

  await first.getByText('Next').click()
  await findFrame(page, 'https://one.example/next')
  await expect.poll(() => page.getByTestId('browser-bar-back').isEnabled()).toBe(true)
  await goBack(page)
  // Going back inside the site uses up its only earlier page, so the button is disabled again.
  await expect.poll(() => page.getByTestId('browser-bar-back').isEnabled()).toBe(false)
  const again = await findFrame(page, 'https://one.example/')
  await again.getByText('Plain').click()
  await page.getByText('connection isn’t private').waitFor()
  // The bar names the host even though its page is held back.
  expect(await hostOf(page)).toBe('plain.example')
  await goBack(page)
  await findFrame(page, 'https://one.example/')
  await goBack(page)
  await tabBar.waitFor()
  await goBack(page)
  await page.getByTestId('tab-page-header').waitFor()
})

test('a dangerous site is covered until the user insists, and gets nothing from the wallet', async () => {
  const { page } = await openBrowser({ sites })
  const answer = { host: '', attackTypes: [], phishingSite: true, alert: '', projectName: '', createdAt: '' }
  const dapp = { name: '', logo: '', description: { text: '' }, tags: [], origins: [] }
  const asked: (string | null)[] = []
  await page.route('**/utility/v1/discover/check-host*', async (route) => {
    const site = new URL(route.request().url()).searchParams.get('url')
    asked.push(site)
    // Hosts with "evil" in them get the high risk level, and others are reported as secure.
    const level = site?.includes('evil') ? EHostSecurityLevel.High : EHostSecurityLevel.Security
    const checkSources = [{ name: 'Watchers', riskLevel: level }]
    await route.fulfill({ json: { code: 0, data: { ...answer, level, checkSources, dapp } } })
  })
  const warning = page.getByTestId('site-risk-warning')
  const site = await openInBrowser(page, 'https://one.example/?login=secret')
  await site.getByText('Prize').click()
  await warning.waitFor()
  expect(await warning.textContent()).toContain('Reported by Watchers')
  const evil = await findFrame(page, 'https://evil.example/')
  // Both outcomes become plain words, so a refusal does not throw in the test.
  const connect = `ethereum.request({ method: 'eth_requestAccounts' }).then(() => 'connected', () => 'refused')`
  expect(await evil.evaluate(connect)).toBe('refused')
  await goBack(page)
  await expect.poll(() => hostOf(page)).toBe('one.example')
  expect(await warning.count()).toBe(0)
  await page.getByTestId('browser-bar-forward').click()

  // Consent for one time ends with the visit: after going back and forward the warning is there
  // again. Trust, given next, lasts.
  await warning.getByText('continue this once').click()
  await warning.waitFor({ state: 'detached' })
  await goBack(page)
  await expect.poll(() => hostOf(page)).toBe('one.example')
  await page.getByTestId('browser-bar-forward').click()
  await warning.getByText('trust this site from now on').click()
  await warning.waitFor({ state: 'detached' })
  await goBack(page)
  await expect.poll(() => hostOf(page)).toBe('one.example')
  await page.getByTestId('browser-bar-forward').click()
  await findFrame(page, 'https://evil.example/')
  await page.getByTestId('browser-bar-risk').click()
  await page.getByText('Unknown').waitFor()
  // The count does not wait, so it comes after the risk details are shown, when a warning would
  // have had time to appear.
  expect(await warning.count()).toBe(0)
  // Each origin is looked up once, however often it is visited. The path and "?login=secret" are
  // not passed on.
  expect(asked).toEqual(['https://one.example', 'https://evil.example'])
})

test('where no site can be shown, the first one waits until the user knows, and gets a tab of its own', async () => {
  const { page } = await openBrowser()
  const open = async (address: string) => {
    await page.getByTestId('browser-home-search').click()
    await page.getByTestId('explore-search-input').fill(address)
    await page.keyboard.press('Enter')
  }
  const waitForTab = () => page.waitForEvent('popup')
  await open('https://one.example/')
  await page.getByText('can’t see this wallet').waitFor()
  expect(page.context().pages()).toHaveLength(1)
  // Waiting for the popup begins before the click, so the event cannot be missed.
  const [first] = await Promise.all([waitForTab(), page.getByTestId('own-tab-open').click()])
  // Without an opener the site has no handle on the app's window.
  expect(await first.evaluate('window.opener')).toBe(null)
  await first.close()
  await page.getByTestId('browser-bar-home').click()
  // The notice was for the first site, so the second gets its tab with no further click.
  await Promise.all([waitForTab(), open('https://two.example/')])
})
