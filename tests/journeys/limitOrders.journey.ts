import type { Page, Route } from 'playwright-core'
import { expect, test } from 'vitest'
import { createWallet } from './support/createWallet'
import { openPhone } from './support/openPhone'
import { runApp } from './support/runApp'
import { runChain } from './support/runChain'

const chain = await runChain()
const app = await runApp({ nodeUrl: chain.url, hasExchange: true })

const press = (page: Page, name: string | RegExp) =>
  page
    .getByRole('button', typeof name === 'string' ? { name, exact: true } : { name })
    .last()
    .click()

const placeOrder = async (page: Page) => {
  await press(page, 'Review order')
  // Of the approval that comes first.
  await page.getByText('Network fee').waitFor()
  await press(page, 'Confirm')
  // Who doesn't see it is told.
  await page.locator('[aria-live]').getByText('Your order is open.').waitFor()
  await press(page, 'Done')
  await expect.poll(() => page.getByRole('textbox', { name: 'You pay' }).inputValue()).toBe('')
}

test('an order waits for its price, at either amount, and ends with its owner’s signature', async () => {
  const { page, errors, close } = await openPhone({ url: app.url })
  await createWallet(page)
  await page.getByText('100', { exact: true }).first().waitFor()
  await page.getByRole('tab', { name: 'Swap', exact: true }).last().click()
  await page.getByRole('radio', { name: 'Limit' }).click()
  const [pay, receive] = ['You pay', 'You receive'].map((name) => page.getByRole('textbox', { name }))
  // Orders take no coins. The form leads to the swap that brings what they take.
  await pay.fill('5')
  await page.getByText('Limit orders take WETH, not ETH').waitFor()
  await press(page, 'Swap ETH for WETH')
  await press(page, 'Review order')
  await press(page, 'Confirm')
  await press(page, 'Done')
  await expect.poll(() => pay.inputValue()).toBe('')
  await page.getByRole('radio', { name: 'Limit' }).click()
  await pay.fill('6')
  await page.getByText('Insufficient balance').waitFor()

  await pay.fill('1')
  await press(page, '+5%')
  await expect.poll(() => receive.inputValue()).toBe('2625')
  // Whoever places another one because the server hides it pays for both.
  const isList = ({ pathname }: URL) => pathname.endsWith('/swap/v1/limit-orders')
  await page.route(isList, (route) => route.fulfill({ json: { code: 0, data: [] } }))
  await placeOrder(page)
  await page.getByRole('button', { name: '1 open limit order' }).waitFor()
  await page.unroute(isList)

  // Whoever closes the review of one that may have arrived isn't offered the same once more.
  await pay.fill('0.5')
  const loseAnswer = (route: Route) =>
    route.fetch().then(() => route.fulfill({ body: 'Sign in to this Wi-Fi' }))
  await page.route('**/swap/v1/limit-order', loseAnswer)
  await press(page, 'Review order')
  await press(page, 'Confirm')
  await page.getByText('This order may still be filled.').waitFor()
  await page.keyboard.press('Escape')
  await expect.poll(() => pay.inputValue()).toBe('')
  await page.unroute('**/swap/v1/limit-order')
  await page.getByRole('button', { name: '2 open limit orders' }).waitFor()
  // Whoever orders it again all the same is asked.
  await pay.fill('0.5')
  await press(page, 'Review order')
  await press(page, 'Confirm')
  await page.getByText('Send this once more?').waitFor()
  await press(page, 'Cancel')
  await page.getByText('Send this once more?').waitFor({ state: 'detached' })
  await page.keyboard.press('Escape')
  await page.getByText('Approved amount').waitFor({ state: 'detached' })

  const price = page.getByRole('textbox', { name: 'Limit price' })
  const turnPrice = () => press(page, /Show the price the other way round/)
  await turnPrice()
  await price.fill('0.00033333')
  await press(page, 'Review order')
  await page.getByText('1 tUSD = 0.00033333 WETH').waitFor()
  await page.keyboard.press('Escape')
  await page.getByText('Approved amount').waitFor({ state: 'detached' })
  await turnPrice()

  await receive.fill('1800')
  await price.fill('3000')
  await expect.poll(() => pay.inputValue()).toBe('0.6')
  await placeOrder(page)

  await press(page, '3 open limit orders')
  const listed = page.getByText('1 WETH = 3,000 tUSD')
  // The browser has kept the wide window's layout where the page was still coming in.
  await listed.click({ trial: true })
  // At twice the size, words still fit into a line, not only letters.
  await page.setViewportSize({ width: 195, height: 422 })
  await expect.poll(async () => (await listed.boundingBox())?.width).toBeGreaterThan(50)
  await page.setViewportSize({ width: 390, height: 844 })
  await listed.click()
  await page.getByText('Order details').waitFor()
  await page.getByText('$1,800.00').waitFor()
  await press(page, 'Cancel order')
  await page.getByRole('dialog').getByRole('button', { name: 'Cancel order' }).click()
  await page.getByText('Cancelled', { exact: true }).last().waitFor()
  await page.evaluate(() => history.back())
  await page.getByText('Order details').waitFor({ state: 'detached' })
  await expect.poll(() => page.getByText('Open', { exact: true }).count()).toBe(2)
  expect(await page.getByText('Cancelled', { exact: true }).count()).toBe(1)

  // Whoever took this approval back would end the open orders, too.
  await page.evaluate(() => history.back())
  await page.getByRole('tab', { name: 'Wallet' }).last().click()
  await page.getByRole('tab', { name: 'Approvals' }).click()
  await page.getByText('Lantern: limit orders').waitFor()
  expect(errors).toEqual([])
  await close()
})
