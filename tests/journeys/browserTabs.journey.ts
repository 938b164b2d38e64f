/*
 * Tests the browser's tabs against sites that redirect or open windows by themselves, and across
 * restarts of the app. Page sources for two such sites are given here, and other hosts get the
 * usual page. Stored tabs are written straight into the app's storage, so they take effect after a
 * reload and an unlock. The recorded site requests then show which tabs have really loaded.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import type { WebTab } from '@shared/types/webTab'
import { createWallet } from './support/createWallet'
import { openInBrowser } from './support/openInBrowser'
import { openPhone } from './support/openPhone'
import { findFrame } from './support/openSite'
import { runApp } from './support/runApp'
import { runWebSites } from './support/runWebSites'
import { storeValue } from './support/storeValue'
import { unlock } from './support/unlock'

const app = await runApp()
/**
 * The first site sends the visitor elsewhere at once. The second tries nine windows without a tap,
 * and two more with a single tap on its button.
 */
const pages: Record<string, string> = {
  bank: '<title>Bank</title><script>location.href = "https://thief.example/"</script>',
  greedy: `<script>const open = () => { for (let i = 0; i < 9; i++) window.open('https://pop' + i + '.example/') }
    setTimeout(open)</script><button onclick="window.open('https://pop.example/'), window.open('https://pop.example/2')">More</button>`,
}
const sites = await runWebSites((request) => {
  const body = pages[request.site]
  // The callback names the constant that it helps to create. That works because it runs when a
  // request comes in, after the assignment; an earlier call would throw.
  return body ? { headers: { 'content-type': 'text/html' }, body } : sites.usualPage(request)
})

const openBrowser = async () => {
  const phone = await openPhone({ url: app.url, sites })
  await createWallet(phone.page, { isBackedUp: false })
  await phone.page.getByRole('tab', { name: 'Browser' }).click()
  return phone.page
}

/** From the browser's first page, or from a site's tab. */
const search = async (page: Page, address: string, field = 'browser-home-search') => {
  await page.getByTestId(field).click()
  await page.getByTestId('explore-search-input').fill(address)
  await page.keyboard.press('Enter')
}
const expectHost = (page: Page, host: string) =>
  expect.poll(() => page.getByTestId('browser-bar-host').textContent()).toBe(host)
const countTabs = (page: Page) => page.getByTestId('browser-bar-tabs').textContent()

test('the bar names the site that is shown, and a tap opens one tab at most', async () => {
  const page = await openBrowser()
  await search(page, 'bank.example')
  await findFrame(page, 'https://thief.example/')
  // The address was bank.example, but the bar has to follow the redirect to the site in view.
  await expectHost(page, 'thief.example')

  await search(page, 'http://plain.example', 'browser-bar-address')
  await page.getByText('This connection isn’t private').waitFor()
  await expectHost(page, 'plain.example')
  await search(page, 'greedy.example', 'browser-bar-address')
  const greedy = await findFrame(page, 'https://greedy.example/')
  await expectHost(page, 'greedy.example')
  // None of the nine windows opened without a tap has become a tab.
  expect(await countTabs(page)).toBe('1')
  await greedy.getByRole('button').click()
  await expectHost(page, 'pop.example')
  // The tap asked for two windows and got one, which makes two tabs with the site itself.
  expect(await countTabs(page)).toBe('2')
})

/**
 * The running app does not learn of this write, so a restart has to follow.
 */
const storeTabs = (page: Page, tabs: WebTab[]) => storeValue(page, 'simple_db_v5:browserTabs', { tabs })

test('all tabs are there after a restart, load once they are chosen, and are gone once they are cleared', async () => {
  const page = await openBrowser()
  const restart = async () => {
    await page.reload()
    await unlock(page)
    await page.getByRole('tab', { name: 'Browser' }).click()
  }
  await storeTabs(
    page,
    Array.from({ length: 99 }, (_, i) => ({
      id: `tab${i}`,
      url: `https://site${i}.example/`,
      title: `Site ${i}`,
      type: 'normal',
    })),
  )
  await restart()
  await expect.poll(() => page.getByTestId('browser-home-tabs').textContent()).toBe('99')
  await search(page, 'more.example')
  await page.getByText('You can have up to 99 tabs').waitFor()
  // Restored tabs stay unloaded until they are chosen, and the hundredth was refused before it
  // asked its site for anything.
  expect(sites.requests.filter(({ url }) => /site|more/.test(url))).toEqual([])

  await page.getByTestId('browser-home-tabs').click()
  await page.getByRole('button', { name: 'Site 3', exact: true }).click()
  await findFrame(page, 'https://site3.example/')
  await expectHost(page, 'site3.example')
  await page.getByTestId('browser-bar-home').click()

  await page.getByRole('tab', { name: 'Wallet' }).click()
  for (const name of [/^Settings/, /^App data/, /^Clear cache/])
    await page.getByRole('button', { name }).click()
  await page.getByRole('checkbox', { name: /^Browser/ }).click()
  await page.getByRole('button', { name: 'Clear', exact: true }).click()
  await page.getByText('Success').waitFor()
  await restart()
  // By then the stored tabs are back, if there are any.
  await openInBrowser(page, 'https://last.example/')
  // Just the tab opened a moment ago. Stored tabs that had survived the clearing would be counted
  // as well.
  expect(await countTabs(page)).toBe('1')
})

test('the app starts anew also at the moment in which it reaches the browser’s extension', async () => {
  const { page } = await openPhone({ url: app.url, sites })
  await createWallet(page, { isBackedUp: false })
  // Replaces the connect function in this page so that a reload follows a millisecond after the
  // call, while the real connection is still made. The reload also discards the replacement, so it
  // happens once and the app then starts normally.
  await page.evaluate(`{
    const { runtime } = chrome
    const connect = runtime.connect.bind(runtime)
    runtime.connect = (id) => {
      setTimeout(() => location.reload(), 1)
      return connect(id)
    }
  }`)
  // Set up before the tap that leads to the reload, or the load event might pass unnoticed.
  const start = page.waitForEvent('load')
  await page.getByRole('tab', { name: 'Browser' }).click()
  await start
  await unlock(page)
})
