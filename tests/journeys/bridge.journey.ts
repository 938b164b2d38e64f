import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { evmChain } from '../../device-host/chains/evm/evmChain'
import { solChain } from '../../device-host/chains/sol/solChain'
import { createWallet } from './support/createWallet'
import { openPhone } from './support/openPhone'
import { runApp } from './support/runApp'
import { unlock } from './support/unlock'

const app = await runApp({ chains: [evmChain({ hasExchange: true }), solChain()] })

const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).last().click()
const openTab = (page: Page, name: string) => page.getByRole('tab', { name, exact: true }).last().click()

const isSending = ({ pathname }: URL) => pathname.endsWith('/send-transaction')

/** The review is all that is confirmed. */
const orderBridge = async (page: Page, amount: string) => {
  await page.getByRole('textbox', { name: 'You pay' }).fill(amount)
  await press(page, 'Review order')
  await press(page, 'Confirm')
}

test('coins go to another chain and back, once each, whatever gets lost on the way', async () => {
  const { page, close } = await openPhone({ url: app.url })
  await createWallet(page)
  await page.getByText('100', { exact: true }).first().waitFor()
  await openTab(page, 'Swap')
  await page.getByRole('radio', { name: 'Bridge' }).click()
  // An amount that is typed before the coins are there is lost.
  await page.getByRole('button', { name: 'Max' }).waitFor()
  await page.getByRole('textbox', { name: 'You pay' }).fill('0.00000001')
  await page.getByRole('status').getByText('This bridge gives 0.001 SOL or more').waitFor()

  // The payment arrives, and nobody hears of it.
  await page.route(
    isSending,
    async (route) => {
      await route.fetch()
      await route.abort()
    },
    { times: 1 },
  )
  await orderBridge(page, '1')
  await page.getByRole('button', { name: 'Done' }).waitFor()
  await press(page, 'Done')

  await page.getByRole('button', { name: 'Enter an amount' }).waitFor()
  await press(page, 'Exchange the two sides')
  // While the answer is missing, the app stays where it is: what it opens then would end the reload.
  const sent = new Promise<void>((resolve) => {
    void page.route(isSending, (route) => route.fetch().then(() => resolve()), { times: 1 })
  })
  await orderBridge(page, '5')
  await sent
  // Asked whether to leave a payment that is on its way out.
  page.once('dialog', (dialog) => void dialog.accept())
  await page.reload()
  await unlock(page)

  await openTab(page, 'Swap')
  await press(page, 'History')
  await expect.poll(() => page.getByText('Success', { exact: true }).count()).toBe(2)
  await page.getByText('SOL → ETH').click()
  await page.getByText('Transaction ID · Local test chain').waitFor()
  await page.evaluate(() => history.go(-2))
  await page.getByRole('radio', { name: 'Bridge' }).click()
  // What was there at first and what came, less what went and its fee. No more is shown than there is.
  await page.getByText('24.9999', { exact: true }).waitFor()
  await page.getByRole('button', { name: 'Max' }).getByText('99.2499', { exact: true }).waitFor()

  await openTab(page, 'Wallet')
  await openTab(page, 'History')
  await page.getByRole('button', { name: /^Bridge.*20 SOL/ }).waitFor()
  await page
    .getByRole('button', { name: /Local test chain/ })
    .first()
    .click()
  await page.getByText('All networks').click()
  await page.getByRole('button', { name: /^Bridge payout.*20 SOL/ }).waitFor()
  await close()
})
