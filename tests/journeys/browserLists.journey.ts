/*
 * Checks that the browser keeps its tabs, bookmarks and search history, and that secrets typed
 * into the search go nowhere. A single test builds up state step by step: three sites are opened,
 * then bookmarked, pinned or renamed in the tab list, and the app is reloaded. What comes after
 * the reload relies on the names and the order given before it. The helpers wait for one sheet or
 * field to go before the next is used, since two at once would be mixed up.
 */
import { expect, test } from 'vitest'
import type { Page } from 'playwright-core'
import { createWallet } from './support/createWallet'
import { openPhone } from './support/openPhone'
import { runApp } from './support/runApp'
import { runWebSites } from './support/runWebSites'
import { unlock } from './support/unlock'

const app = await runApp()
const sites = await runWebSites()

const search = async (page: Page, text: string) => {
  // An earlier search may still be closing, and would take the text.
  await page.getByTestId('explore-search-input').waitFor({ state: 'detached' })
  await page.getByTestId('browser-home-search').click()
  await page.getByTestId('explore-search-input').fill(text)
  await page.keyboard.press('Enter')
}

/** Holds a finger on a tab of the list, and takes one of its options. */
const chooseOption = async (page: Page, { tab, option }: { tab: string; option: string }) => {
  const cell = page.getByRole('button', { name: tab, exact: true })
  // The mouse goes down on the cell and stays down until the options appear, which makes it a long
  // press. Let go earlier, it would count as a tap.
  await cell.hover()
  await page.mouse.down()
  await page.getByRole('heading', { name: 'Options' }).waitFor()
  await page.mouse.up()
  await page.getByTestId(`action-list-item-${option}`).click()
  // The sheet has to be gone before the next tab can be held.
  await page.getByRole('heading', { name: 'Options' }).waitFor({ state: 'detached' })
}

/** Answers whose picture it shows. A busy machine may take too long to take one: then the list opens without. */
const openTabList = async (page: Page) => {
  await page.getByTestId('browser-bar-tabs').click()
  const pictured = page.locator('[role=button]', { has: page.locator('img[src^="blob:"]') })
  // Gives no name when no picture comes within three seconds, and also when several tabs have one,
  // since the locator must match a single element.
  const name = await pictured.getAttribute('aria-label', { timeout: 3000 }).catch(() => undefined)
  // Closed again, so that the next attempt can open it anew. When a name is found the list stays
  // open, and the caller goes on working in it.
  if (!name) await page.getByTestId('tab-list-modal-done').click()
  return name
}

const rename = async (page: Page, name: string) => {
  await page.getByRole('textbox', { name: 'Rename' }).fill(name)
  await page.getByRole('button', { name: 'Confirm' }).click()
}

test('tabs, bookmarks and visits are where the user left them', async () => {
  const { page, errors } = await openPhone({ url: app.url, sites })
  await createWallet(page, { isBackedUp: false })
  await page.getByRole('tab', { name: 'Browser' }).click()

  await search(page, 'ribbon ladder abandon zoo maximum orbit salad ocean apple banana cherry tiger')
  await page.getByText('This looks like a recovery phrase').waitFor()
  // The 64 hex digits make 32 bytes, the length of a private key. The search field is still open,
  // because the first text was refused.
  await page.getByTestId('explore-search-input').fill(`PRIVATE_KEY=${'5e'.repeat(32)}`)
  await page.keyboard.press('Enter')
  await page.getByText('This may be a private key').waitFor()
  // Neither text has caused a request to a site.
  expect(sites.requests).toEqual([])
  await page.getByRole('button', { name: 'Close' }).click()

  for (const site of ['one', 'two', 'three']) {
    await search(page, `${site}.example`)
    await page.locator('iframe').last().contentFrame().getByText(`${site} /`).waitFor()
    // The next search starts from the browser's first page. After the third site the page stays,
    // because its bar opens the tab list.
    if (site !== 'three') await page.getByTestId('browser-bar-home').click()
  }
  // One attempt can take over three seconds, so the poll gets a minute for several.
  await expect.poll(() => openTabList(page), { timeout: 60_000 }).toBe('three /')

  await chooseOption(page, { tab: 'one /', option: 'bookmark' })
  await chooseOption(page, { tab: 'two /', option: 'bookmark' })
  await chooseOption(page, { tab: 'two /', option: 'pin' })
  await chooseOption(page, { tab: 'three /', option: 'rename' })
  await rename(page, 'My place')
  await page.getByRole('button', { name: 'My place', exact: true }).waitFor()

  // Loading anew drops what was held in memory, so what is found afterwards was stored.
  await page.reload()
  await unlock(page)
  await page.getByRole('tab', { name: 'Browser' }).click()
  await page.getByTestId('browser-home-tabs').click()
  await page.getByRole('heading', { name: 'Pinned' }).waitFor()
  await page.getByRole('button', { name: 'My place', exact: true }).waitFor()
  await page.getByRole('button', { name: 'Close all' }).click()
  // The pinned tab is the one that "Close all" leaves.
  await page.getByRole('heading', { name: '1 tab' }).waitFor()
  await page.getByRole('button', { name: 'New tab' }).click()

  await page.getByTestId('browser-home-search').click()
  await page.getByTestId('dapp-search-history').first().waitFor()
  expect(await page.getByTestId('dapp-search-history').count()).toBe(2)
  // The page beneath has one, too, and may still be seen.
  await page.locator('[role=button]:not([inert] *)', { hasText: 'See all' }).first().click()
  const bookmarks = page.getByTestId('select-item-bookmark-item')
  await expect.poll(() => bookmarks.allTextContents()).toEqual(['one /', 'two /'])
  await page.getByRole('button', { name: 'Edit' }).click()
  await page
    .getByRole('button', { name: 'Move two /' })
    .dragTo(page.getByRole('button', { name: 'Move one /' }))
  await expect.poll(() => bookmarks.allTextContents()).toEqual(['two /', 'one /'])
  await page.getByRole('button', { name: 'Done' }).click()
  await page.getByRole('button', { name: 'Options' }).first().click()
  await page.getByTestId('action-list-item-rename').click()
  // A name of nothing but spaces is refused, and the dialog stays open for the next one.
  await rename(page, '  ')
  await page.getByText('Enter at least one character').waitFor()
  await rename(page, 'Second')
  await expect.poll(() => bookmarks.allTextContents()).toEqual(['Second', 'one /'])
  expect(errors).toEqual([])
})
