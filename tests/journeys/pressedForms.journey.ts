/*
 * Presses the button of a buying form and of a deposit form, then at once clicks where the amount
 * was and types, to see that the confirmation isn't joined by a changed amount. Each row of the
 * table brings the page to its form through its own `open`. The shared body fills in 2, holds up
 * the server's answers, presses, types a 5, and goes back to read the field.
 */
import { parseEther } from 'ethers'
import type { Page } from 'playwright-core'
import { afterAll, expect, test } from 'vitest'
import { wait } from '@shared/helpers/timingHelpers'
import { createWallet } from './support/createWallet'
import { giveTokens } from './support/giveTokens'
import { openNode } from './support/openNode'
import { openPhone } from './support/openPhone'
import { runApp } from './support/runApp'
import { runChain } from './support/runChain'
import { unlock } from './support/unlock'

const chain = await runChain({ blockTime: 1 })
const app = await runApp({ nodeUrl: chain.url, hasExchange: true, hasEarn: true })
const node = openNode(chain.url)
afterAll(() => node.destroy())

const dollar = '0xf1779bf0e449b9ab74bd75ca543b9f8cd07ea4ad'
const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).last().click()

test.each([
  {
    field: 'You pay',
    button: 'Buy',
    open: async (page: Page) => {
      await page.getByRole('tab', { name: 'Market', exact: true }).last().click()
      await page.getByText('tGOLD', { exact: true }).filter({ visible: true }).click()
      await press(page, 'Buy')
    },
  },
  {
    field: 'Amount',
    button: 'Approve',
    open: async (page: Page) => {
      // Listening has to begin before the page loads, since the request may be over by the time
      // the wallet is unlocked. Its address tells which account needs the 1000 tokens for the
      // deposit.
      const asking = page.waitForRequest((request) => request.url().includes('accountAddress=0x'))
      await page.goto(`${app.url}/earn/localtest/tusd/test-lending`)
      await unlock(page)
      const owner = new URL((await asking).url()).searchParams.get('accountAddress') ?? ''
      await giveTokens({ node, token: dollar, to: owner, amount: parseEther('1000') })
      await press(page, 'Deposit')
      await page.getByRole('checkbox').click()
      await press(page, 'Continue')
    },
  },
])('an amount typed after $button never stands beside another’s confirmation', async (form) => {
  const { page, close } = await openPhone({ url: app.url })
  await createWallet(page)
  await form.open(page)
  const amount = page.getByRole('textbox', { name: form.field })
  await amount.fill('2')
  const button = page.locator('[role=button]:not([inert] *)', { hasText: form.button }).last()
  // A trial waits until the button can be clicked, but doesn't click. So the form is ready before
  // the answers are slowed down.
  await button.click({ trial: true })
  // Measured now, because a click at bare coordinates lands there whatever covers the field by
  // then, while a click on the locator would wait for the field to be free.
  const { x = 0, y = 0, width = 0, height = 0 } = (await amount.boundingBox()) ?? {}
  await page.route(/build-tx|proxy|get-account|allowed-token|token\/detail|earn/, async (route) => {
    await wait(1500)
    await route.continue()
  })
  await button.click()
  await page.mouse.click(x + width / 2, y + height / 2)
  await page.keyboard.type('5')
  await page.getByTestId('page-footer-confirm').filter({ hasText: 'Confirm' }).last().waitFor()
  await page.unrouteAll({ behavior: 'wait' })
  await page.goBack()
  await expect.poll(() => amount.inputValue()).toBe('2')
  // Whoever thought better of it can change it.
  await amount.click()
  await close()
})
