import { expect, test } from 'vitest'
import { createWallet } from './support/createWallet'
import { openPhone } from './support/openPhone'
import { runApp } from './support/runApp'
import { unlock } from './support/unlock'

const app = await runApp({ hasExchange: true, hasEarn: true })

test('a shared product opens, Back leads to the earn home and then to the wallet, also when the phone is turned', async () => {
  const { page } = await openPhone({ url: app.url })
  const chosenTab = page.locator('[data-testid^="tab-"][aria-selected="true"]')
  const expectTab = (name: string) => expect.poll(() => chosenTab.textContent()).toBe(name)
  await createWallet(page, { isBackedUp: false })
  await page.goto(`${app.url}/earn/localtest/tusd/test-lending`)
  await unlock(page)
  await page.getByRole('button', { name: 'Deposit' }).waitFor()
  const browserTab = page.getByTestId('tab-Discovery')
  const isInBrowser = page.getByRole('radio', { name: 'Browser', checked: true })
  await browserTab.click()
  await isInBrowser.waitFor()
  await page.goBack()
  await page.getByTestId('nav-header-back').last().click()
  // Phones show it in the browser's tab, and have none of its own.
  await page.getByRole('tab', { name: 'Products' }).waitFor()
  await expectTab('Browser')
  await page.goBack()
  await unlock(page)
  await expectTab('Wallet')

  // Turned, there is such a tab. Turned back, it hands over if it is in front, and Back doesn't lead to it.
  const [upright, lying] = [page.viewportSize()!, { width: 844, height: 390 }]
  await page.setViewportSize(lying)
  await page.getByRole('tab', { name: 'Earn' }).click()
  await page.getByRole('tab', { name: 'Wallet' }).click()
  await page.setViewportSize(upright)
  await expectTab('Wallet')
  await page.setViewportSize(lying)
  await page.getByRole('tab', { name: 'Earn' }).click()
  await page.setViewportSize(upright)
  await expectTab('Browser')
  await page.getByRole('tab', { name: 'Products' }).waitFor()
  await page.goBack()
  await expectTab('Wallet')

  // What was seen last is there still. Pressed once more, "Browser" leads to the browser.
  await browserTab.click()
  await page.getByRole('tab', { name: 'Products' }).waitFor()
  await browserTab.click()
  await isInBrowser.waitFor()
})
