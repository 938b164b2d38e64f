/*
 * Lets sites in the wallet's browser ask for signatures while other tabs are in front. It is one
 * long test whose steps need each other: the shop's request is left waiting, the bank is served
 * meanwhile, and then the shop gets its answer. After that a tab is closed over an open request,
 * and a site is disconnected with too many taps.
 */
import { expect, test } from 'vitest'
import { askFromSite } from './support/askFromSite'
import { createWallet } from './support/createWallet'
import { openInBrowser } from './support/openInBrowser'
import { openPhone } from './support/openPhone'
import { runApp } from './support/runApp'
import { runWebSites } from './support/runWebSites'

const app = await runApp()
const sites = await runWebSites()

test('what a site asks while another one is shown waits for its own tab, and holds up nobody', async () => {
  const { page, errors } = await openPhone({ url: app.url, sites })
  await createWallet(page)
  await page.getByRole('tab', { name: 'Browser' }).click()
  const confirm = page.getByTestId('page-footer-confirm')
  const tabs = page.getByTestId('browser-bar-tabs')
  // Opens a site and approves its connection. The request comes back as an object whose answer is
  // read later, since awaiting the answer at once would block before "confirm" is pressed. The
  // account is kept because personal_sign needs it.
  const connect = async (address: string) => {
    const site = await openInBrowser(page, address)
    const connecting = await askFromSite(site, 'eth_requestAccounts')
    await page.getByText(new URL(address).host).last().waitFor()
    await confirm.click()
    const [account] = (await connecting.readAnswer()) as string[]
    return { site, account }
  }
  const shop = await connect('https://shop.example/')
  // Too late for its page to come while the site is still shown.
  const early = await askFromSite(shop.site, 'personal_sign', ['Early', shop.account])
  await page.getByTestId('browser-bar-home').click()
  await page.getByRole('button', { name: '1 tab, Waits for your answer' }).waitFor()
  const bank = await connect('https://bank.example/')
  // The shop is still waiting for its signature here, yet its other question gets an answer.
  expect(await shop.site.evaluate("ethereum.request({ method: 'eth_accounts' })")).toEqual([shop.account])
  const signing = await askFromSite(bank.site, 'personal_sign', ['Good day', bank.account])
  await page.getByText('Good day').waitFor()
  await confirm.click()
  expect(await signing.readAnswer()).toMatch(/^0x/)

  expect(await tabs.getAttribute('aria-label')).toBe('2 tabs, Waits for your answer')
  await tabs.click()
  await page.getByRole('button', { name: 'shop /, Waits for your answer' }).click()
  await page.getByText('Early').waitFor()
  await confirm.click()
  expect(await early.readAnswer()).toMatch(/^0x/)
  expect(await tabs.getAttribute('aria-label')).toBe('2 tabs')

  // Nothing is left of it once its tab is closed.
  await askFromSite(bank.site, 'personal_sign', ['Late', bank.account])
  await expect.poll(() => tabs.getAttribute('aria-label')).toContain('Waits')
  await tabs.click()
  await page.getByRole('button', { name: 'Close tab' }).last().click()
  await page.getByTestId('tab-list-modal-done').click()
  await expect.poll(() => tabs.getAttribute('aria-label')).toBe('1 tab')

  // Taps too many on "Disconnect" leave the next site alone.
  await page.getByTestId('browser-bar-home').click()
  await page.getByTestId('dashboard-connected-sites').click()
  const disconnect = page.getByRole('button', { name: 'Disconnect' })
  // A trial click waits until the button is visible and at rest but doesn't press it, so the box
  // measured next is not that of a moving button.
  await disconnect.first().click({ trial: true })
  const { x = 0, y = 0 } = (await disconnect.first().boundingBox()) ?? {}
  // Raw taps hit a fixed spot, nine pixels inside the button's corner, whatever lies there by
  // then. Six of them at 250 ms intervals go on for about a second and a half, so the next site's
  // button may move under them.
  for (let tap = 0; tap < 6; tap++) {
    await page.touchscreen.tap(x + 9, y + 9)
    await page.waitForTimeout(250)
  }
  // Of the two connected sites exactly one must remain.
  await expect.poll(() => disconnect.count()).toBe(1)
  expect(errors).toEqual([])
})
