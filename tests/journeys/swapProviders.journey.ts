import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { createWallet } from './support/createWallet'
import { openPhone } from './support/openPhone'
import { runApp } from './support/runApp'
import { unlock } from './support/unlock'

const app = await runApp({ hasExchange: true })

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).last()
const press = (page: Page, name: string) => button(page, name).click()
const goBack = (page: Page) => page.evaluate(() => history.back())

const offer = async (page: Page, provider: string) => {
  await page.getByRole('tab', { name: 'Swap', exact: true }).last().click()
  // An amount that is typed before the coins are there is lost.
  await page.getByRole('button', { name: 'Max' }).last().waitFor()
  await page.getByRole('textbox', { name: 'You pay' }).fill('1')
  await button(page, provider).waitFor()
}

test('the best offer is taken until the user chooses another, and who is switched off is never asked again', async () => {
  const { page, errors, close } = await openPhone({ url: app.url })
  await createWallet(page)
  await page.getByText('100', { exact: true }).first().waitFor()
  await offer(page, 'Meadow')
  await press(page, 'Meadow')
  await page.getByRole('button', { name: /^Harbour/ }).click()
  await button(page, 'Harbour').waitFor()

  await press(page, 'Swap settings')
  await press(page, 'Swap providers')
  await page.getByRole('switch', { name: 'Harbour' }).click()
  await goBack(page)
  await page.getByRole('heading', { name: 'Swap settings' }).waitFor()
  await press(page, 'Close')
  await button(page, 'Meadow').waitFor()

  await page.reload()
  await unlock(page)
  await offer(page, 'Meadow')
  await press(page, 'Meadow')
  await page.getByText('Available', { exact: true }).waitFor()
  expect(await page.getByText('Harbour').count()).toBe(0)
  expect(errors).toEqual([])
  await close()
})
