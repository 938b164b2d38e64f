/*
 * Rewrites the app's perpetuals config on its way to the page, so that trading is switched off
 * there while the exchange itself goes on working. First an empty account must not see the tab.
 * Then a position is opened past the page, and the page has to offer closing and withdrawing but
 * no new order. At the end the rewriting stops and the order form has to come back.
 */
import { afterAll, expect, test } from 'vitest'
import { createWallet } from './support/createWallet'
import { openNode } from './support/openNode'
import { openPhone } from './support/openPhone'
import { runApp } from './support/runApp'
import { runChain } from './support/runChain'
import { depositDollars, openTrader } from './support/tradePerps'
import { unlock } from './support/unlock'

const chain = await runChain({ blockTime: 1 })
const app = await runApp({ nodeUrl: chain.url, hasExchange: true, hasPerps: true })
const node = openNode(chain.url)
afterAll(() => node.destroy())

test('switched off, perpetuals are there only for who has money in them, and only to get out', async () => {
  const { page, errors, close } = await openPhone({ url: app.url })
  // Kept as one function because `unroute` below finds the route by the very same matcher.
  const isConfig = ({ pathname }: URL) => pathname.endsWith('/perp-config')
  await page.route(isConfig, async (route) => {
    const response = await route.fetch()
    const answer = await response.json()
    answer.data.commonConfig.disablePerp = true
    await route.fulfill({ response, json: answer })
  })
  // Listens before the wallet is created, so the answer can't be missed. It is awaited before the
  // tab is counted: without the config, a count of 0 would prove nothing.
  const told = page.waitForResponse((response) => isConfig(new URL(response.url())))
  const phrase = await createWallet(page)
  const { user, info, client } = await openTrader({ page, phrase })
  await told
  const tab = page.getByRole('tab', { name: 'Perps' })
  expect(await tab.count()).toBe(0)

  await depositDollars({ node, user, amount: '100' })
  // The order below needs the money credited first.
  await expect
    .poll(async () => (await info.clearinghouseState({ user })).withdrawable, { timeout: 20_000 })
    .toBe('100')
  const { ETH = '' } = await info.allMids()
  // 5% above the middle, 2625 for 2500, so that the order fills at once.
  const p = `${Math.round(Number(ETH) * 1.05)}`
  await client.order({ orders: [{ a: 0, b: true, p, s: '0.01', r: false, t: { limit: { tif: 'Ioc' } } }] })
  // The page is loaded afresh with a position in the account. Clicking the tab also waits for it
  // to appear.
  await page.reload()
  await unlock(page)
  await tab.click()
  // The way out of the page isn't covered.
  await page.getByRole('dialog', { name: 'Before you trade perpetuals' }).waitFor()
  // Leaves the notice without accepting it and comes back. It has to be there again, since its
  // button is pressed next.
  await page.getByRole('tab', { name: 'Wallet' }).click()
  await tab.click()
  await page.getByRole('button', { name: 'Accept and continue' }).click()
  await page.getByText('New trades are paused').waitFor()
  await page.getByRole('listitem', { name: 'ETH' }).getByText('0.01 ETH').waitFor()
  const size = page.getByRole('textbox', { name: 'Size' })
  expect(await size.count()).toBe(0)
  // The exact name keeps `Close` apart from `Close 0.01 ETH`. Where a dialog repeats a name, as
  // with `Withdraw`, the last enabled button is taken, so a disabled one isn't waited on.
  const press = (name: string) =>
    page.getByRole('button', { name, exact: true, disabled: false }).last().click()
  await press('Close')
  await press('Enable trading')
  await page.getByText('Key valid until').waitFor()
  await press('Enable trading')
  await press('Close 0.01 ETH')
  await page.getByText('No open positions').waitFor()
  await press('Withdraw')
  await page.getByRole('textbox', { name: 'Withdraw' }).fill('50')
  await press('Withdraw')
  await page.getByText('Withdrawal on its way').waitFor()

  // From here on the config arrives as the server sends it. Changing tabs is enough for the page
  // to notice, without a reload.
  await page.unroute(isConfig)
  await page.getByRole('tab', { name: 'Wallet' }).click()
  await tab.click()
  await size.waitFor()
  expect(errors).toEqual([])
  await close()
})
