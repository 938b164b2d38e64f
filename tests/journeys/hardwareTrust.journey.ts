import type { Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { friend } from './support/fillInSend'
import { openPhone } from './support/openPhone'
import { runApp } from './support/runApp'
import { waitForWallet } from './support/createWallet'

const app = await runApp(process.env.PAGE_DIR ? { pageDir: process.env.PAGE_DIR } : {})

const press = async (page: Page, ...names: (string | RegExp)[]) => {
  for (const name of names) await page.getByRole('button', { name, exact: true }).last().click()
}

/** As far as the device whose window stands beside the wallet. */
async function connect() {
  const { page, errors } = await openPhone({ url: app.url, reducedMotion: 'reduce' })
  await press(page, 'Get started', /^Add an existing wallet/, /^Hardware wallet/, 'Kelvra Ulvo')
  const opening = page.context().waitForEvent('page')
  await press(page, 'Open the simulated device')
  const device = await opening
  page.context().setDefaultTimeout(8000)
  await device.waitForTimeout(1500)
  await device.screenshot({ path: '/tmp/SETTINGS/device.png' })
  console.log(device.url(), await device.locator('body').innerText())
  return { page, errors, device }
}

it('makes no wallet of a counterfeit that reports all that is published', async () => {
  const { page, device } = await connect()
  await device.getByRole('switch', { name: 'Counterfeit' }).click()
  await press(page, /^Ulvo/)
  await press(device, 'Confirm')
  await page.waitForTimeout(3000)
  await page.screenshot({ path: '/tmp/SETTINGS/counterfeit.png' })
  console.log(await page.locator('body').innerText())
  void expect
  void friend
  void waitForWallet
})
