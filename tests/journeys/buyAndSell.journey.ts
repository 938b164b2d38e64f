import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { createWallet } from './support/createWallet'
import { friend } from './support/fillInSend'
import { openNode } from './support/openNode'
import { openPhone } from './support/openPhone'
import { runApp } from './support/runApp'
import { runChain } from './support/runChain'
import { unlock } from './support/unlock'

const chain = await runChain()
const app = await runApp({ nodeUrl: chain.url })

const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).last().click()

/** Goes to the provider's page in a tab of its own, as browsers that can't show sites in the wallet do. */
const goOn = async (page: Page) => {
  await press(page, 'Continue')
  const opening = page.context().waitForEvent('page')
  await press(page, 'Open site')
  return opening
}
const openProvider = async (page: Page, action: string) => {
  await press(page, 'More')
  await page.getByText(action, { exact: true }).click()
  await page.getByText('Simulated provider, no money is taken').waitFor()
  return goOn(page)
}

test('bought coins arrive once per order, and what is sold is ready to be sent', async () => {
  const { page, errors, close } = await openPhone({ url: app.url })
  await createWallet(page)
  await page.getByText('100', { exact: true }).waitFor()

  const purchase = await openProvider(page, 'Buy')
  await purchase.getByLabel('Amount').fill('5')
  await press(purchase, 'Buy')
  await purchase.getByText('5 ETH sent').waitFor()
  const again = new URL(purchase.url())
  again.searchParams.set('amount', '7')
  await purchase.goto(again.href)
  await purchase.getByText('5 ETH sent').waitFor()
  await purchase.close()
  await page.goBack()
  await page.goBack()
  await page.getByText('105', { exact: true }).waitFor()

  const sale = await openProvider(page, 'Cash out')
  // Whoever opens it once more may still agree in the first tab.
  await page.goBack()
  await page.getByText('Balance 105').waitFor()
  await (await goOn(page)).close()
  await sale.getByLabel('Amount').fill('2')
  await press(sale, 'Sell')
  await sale.getByText('Send 2 ETH').waitFor()
  await sale.close()
  // Many providers take their deposits by contracts. It ordered this payment, so nobody is asked about that.
  const node = openNode(chain.url)
  await node.send('anvil_setCode', [
    await page.getByRole('textbox', { name: 'Recipient' }).inputValue(),
    '0x00',
  ])
  node.destroy()
  await press(page, 'Next')
  await press(page, 'Confirm')
  await page.getByText('Success', { exact: true }).waitFor()
  await press(page, 'Close')
  await page.getByText('102.9999', { exact: true }).waitFor()
  expect(errors).toEqual([])
  await close()
})

test('who buys from the home page of a foreign address is told that the coins go there', async () => {
  const { page, close } = await openPhone({ url: app.url })
  await createWallet(page)
  await page.goto(`${app.url}/url-account/evm--31337/${friend}`)
  await unlock(page)
  await press(page, 'More')
  await page.getByText('Buy', { exact: true }).click()
  const order = page.locator('[data-page]', { hasText: 'Receiving address' })
  await order.getByText('This address isn’t one of yours').waitFor()
  await close()
})

test('wherever coins are to come in, an address that is only watched says so, whatever its name', async () => {
  const { page, close } = await openPhone({ url: app.url })
  await createWallet(page)
  await page.getByRole('button', { name: /^Account 1/ }).click()
  await press(page, 'Add a wallet')
  await press(page, 'Get started')
  await page.getByRole('button', { name: /^Add an existing wallet/ }).click()
  await page.getByRole('button', { name: /^Watch an address/ }).click()
  await page.getByRole('textbox').last().fill(friend)
  await press(page, 'Continue')
  await page.getByRole('textbox', { name: /^Account name/ }).fill('Account 1')
  await press(page, 'Confirm')
  await page.getByText('Address added').waitFor()
  const expectMark = (place: string) => {
    const topmost = page.locator('[data-page]', { hasText: place }).last()
    return topmost.getByText('Watch-only', { exact: true }).waitFor()
  }

  await press(page, 'More')
  await page.getByText('Buy', { exact: true }).click()
  await expectMark('Receiving address')
  await press(page, 'Close')
  await press(page, 'Receive')
  await page.getByRole('button', { name: /^Receive from another wallet/ }).click()
  await expectMark('Send only assets on')
  await close()
})
