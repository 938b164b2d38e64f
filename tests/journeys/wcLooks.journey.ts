/*
 * Takes pictures of the screens for connecting a site, from the search field through the proposal
 * to the list of connected sites. It compares nothing by itself and fails only when an awaited
 * element does not appear. Two pages of one browser context take part: the app and a test site,
 * whose connection link is carried over to the app's search field and, at the end, to its event
 * bus.
 */
import { testSitePath } from '@platform/ports/hostProtocol'
import { test } from 'vitest'
import { createWallet } from './support/createWallet'
import { openPhone } from './support/openPhone'
import { runApp } from './support/runApp'

const app = await runApp({ pageDir: '/tmp/wc/page' })

test('looks', async () => {
  const { page } = await openPhone({ url: app.url })
  const shoot = async (name: string) => {
    // Two sizes in two colour schemes make four pictures for each name, such as own-390-light.png.
    for (const [w, h, scheme] of [[390, 844, 'light'], [390, 844, 'dark'], [320, 568, 'light'], [320, 568, 'dark']] as const) {
      await page.setViewportSize({ width: w, height: h })
      await page.emulateMedia({ colorScheme: scheme })
      // Gives the layout and colours time to settle after the change.
      await page.waitForTimeout(500)
      await page.screenshot({ path: `/tmp/wc/looks/${name}-${w}-${scheme}.png` })
    }
    // The steps between pictures are thus taken at one size and in one scheme.
    await page.setViewportSize({ width: 390, height: 844 })
    await page.emulateMedia({ colorScheme: 'light' })
  }
  await createWallet(page, { isBackedUp: false })
  const site = await page.context().newPage()
  // Another host name makes another origin, so the site shares no storage with the app although
  // one server answers both.
  await site.goto(app.url.replace('localhost', '127.0.0.1') + testSitePath)
  await site.getByRole('button', { name: 'Connect WalletConnect' }).click()
  const link = await site.getByLabel('Connection link').inputValue()
  await site.screenshot({ path: '/tmp/wc/looks/site-390.png' })
  // Opening the site put its page in front; the app has to be the active one again.
  await page.bringToFront()
  await page.getByRole('tab', { name: 'Browser' }).click()
  await page.getByTestId('browser-home-search').click()
  await page.getByTestId('explore-search-input').fill('one.example')
  await page.getByTestId('dapp-search-item').first().click()
  await page.getByTestId('own-tab-open').waitFor()
  await shoot('own')
  await page.getByTestId('browser-bar-home').click()
  await page.getByTestId('browser-home-search').click()
  await page.getByTestId('explore-search-input').fill(link)
  await page.getByTestId('wallet-connect-link').waitFor()
  await shoot('search')
  await page.getByTestId('wallet-connect-link').click()
  await page.getByRole('button', { name: 'Approve' }).waitFor()
  await page.waitForTimeout(1500)
  await shoot('proposal')
  await page.getByRole('button', { name: 'Approve' }).click()
  // The site itself must show the result, so the approval has travelled all the way back to it.
  await site.getByText('100 test coins').waitFor()
  await page.waitForTimeout(500)
  await page.screenshot({ path: '/tmp/wc/looks/connected.png' })
  await page.getByTestId('dashboard-connected-sites').click()
  await page.getByTestId('connected-site').waitFor()
  await page.waitForTimeout(1500)
  await shoot('list')
  // The function runs inside the page and cannot see this test's variables, so the link is handed
  // over as an argument.
  await page.evaluate((uri) => {
    const bus = Reflect.get(globalThis, '$appEventBus') as { emit: (name: string, data: unknown) => void } | undefined
    bus?.emit('WalletConnectOpenModal', { uri })
  }, link)
  await shoot('dialog')
})
