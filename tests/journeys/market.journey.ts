/*
 * Checks the Market tab from three sides: the order of favourites and links to a coin, the search
 * field, and the layout of a token's page while its data is late. Each test opens a phone and
 * creates a wallet of its own against one app with an exchange. A restart is a reload followed by
 * the passcode, so whatever is expected after it must have been stored or stand in the address.
 */
import { HDNodeWallet } from 'ethers'
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { createWallet } from './support/createWallet'
import { friend } from './support/fillInSend'
import { openPhone } from './support/openPhone'
import { runApp } from './support/runApp'
import { unlock } from './support/unlock'

const app = await runApp({ hasExchange: true })

const openTab = (page: Page, name: string) => page.getByRole('tab', { name, exact: true }).last().click()
const restart = async (page: Page) => {
  await page.reload()
  await unlock(page)
}

test('favourites keep their order, and a link leads to the page of a coin, each also after a restart', async () => {
  const { page, errors, close } = await openPhone({ url: app.url })
  await createWallet(page)
  await openTab(page, 'Market')
  await openTab(page, 'Favourites')
  await page.getByRole('button', { name: /^Follow \d tokens$/ }).click()
  // Rows without a price, such as a heading, and rows of hidden pages don't count.
  const rows = page.getByRole('row').filter({ hasText: '$', visible: true })
  // Only the text before the price is compared, as prices may change between two readings.
  const readOrder = async () => (await rows.allTextContents()).map((text) => text.split('$')[0])
  await expect.poll(readOrder).toHaveLength(5)
  const before = await readOrder()
  await rows.last().getByRole('button').last().click()
  await page.getByText('Move to top').click()
  // The last row was moved to the top: a, b, c, d, e becomes e, a, b, c, d.
  const after = [...before.slice(-1), ...before.slice(0, -1)]
  await expect.poll(readOrder).toEqual(after)
  await restart(page)
  await expect.poll(readOrder).toEqual(after)

  await page.goto(`${app.url}/market/token/localtest/?isNative=true`)
  await unlock(page)
  const title = page.getByRole('heading', { name: 'ETH', exact: true })
  await title.waitFor()
  await restart(page)
  await title.waitFor()
  // The page was opened by its address and loaded again since, yet Back must lead to the list of
  // favourites.
  await page.getByRole('button', { name: 'Back', exact: true }).click()
  await expect.poll(readOrder).toEqual(after)
  expect(errors).toEqual([])
  await close()
})

test('one field finds accounts, tokens, sites and own assets to send, also after a start on this tab', async () => {
  const { page, errors, close } = await openPhone({ url: app.url })
  const phrase = await createWallet(page)
  // Without a path, ethers derives the first account, m/44'/60'/0'/0/0, which is Account 1 in the
  // app.
  const { address } = HDNodeWallet.fromPhrase(phrase.join(' '))
  await openTab(page, 'Market')
  await restart(page)
  const openSearch = () => page.getByRole('button', { name: 'Accounts, tokens, sites' }).last().click()
  await openSearch()
  const field = page.getByRole('textbox', { name: 'Accounts, tokens, sites' })
  // What is typed, and what must then be found. Small letters find names with capitals; an address
  // of one's own leads to its account, that of someone else to the network.
  const expected = [
    ['account 1', 'Wallet 1 / Account 1'],
    [address, 'Wallet 1 / Account 1'],
    [friend, 'Local test chain'],
    ['eth', 'Your assets'],
    ['test site', 'Test site'],
    ['gold', 'tGOLD'],
  ]
  for (const [typed, found] of expected) {
    await field.fill(typed)
    await page.getByText(found, { exact: true }).last().waitFor()
  }
  await page.getByText('tGOLD', { exact: true }).last().click()
  await page.getByRole('heading', { name: 'tGOLD', exact: true }).waitFor()

  await page.getByRole('button', { name: 'Back', exact: true }).last().click()
  await openSearch()
  await field.fill('eth')
  await page
    .getByRole('button', { name: /^ETH.*Local test chain/ })
    .last()
    .click()
  await page.getByRole('button', { name: 'Send', exact: true }).last().click()
  // The coin that was found is chosen already. Its button opens the list, from which it can be
  // chosen again.
  await page.getByRole('button', { name: /ETH$/ }).last().click()
  const tokens = page.getByRole('group', { name: 'Select token' })
  await tokens.getByRole('button', { name: /^ETH/ }).click()
  await tokens.waitFor({ state: 'detached' })
  expect(errors).toEqual([])
  await close()
})

test('what stands on the page of a token stays in its place when the price comes', async () => {
  const { page, errors, close } = await openPhone({ url: app.url })
  await createWallet(page)
  let answer = () => {}
  // The promise runs its function at once, so answer already is the real resolve when the route is
  // set up.
  const answered = new Promise<void>((resolve) => {
    answer = resolve
  })
  // Requests for the token's details wait here until answer is called, however long the first
  // measurement takes.
  await page.route('**/market/token/detail*', (route) => answered.then(() => route.continue()))
  await openTab(page, 'Market')
  await page.getByText('tGOLD', { exact: true }).filter({ visible: true }).click()
  // Without a box this gives NaN, which is not less than 4, so a missing tab fails the test
  // instead of passing it.
  const readTop = async () => Number((await page.getByRole('tab', { name: 'Trades' }).boundingBox())?.y)
  const before = await readTop()
  answer()
  await page.getByRole('heading', { name: 'tGOLD', exact: true }).waitFor()
  // Shifts of less than four pixels are let through: from 400 to 403 passes, to 404 fails.
  expect(Math.abs((await readTop()) - before)).toBeLessThan(4)
  expect(errors).toEqual([])
  await close()
})
