import type { BrowserContextOptions, Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { createWallet } from './support/createWallet'
import { openPhone } from './support/openPhone'
import { runApp } from './support/runApp'
import { unlock } from './support/unlock'

const app = await runApp()

const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click()
const back = (page: Page) => page.evaluate(() => history.back())
const title = (page: Page, name: string) => page.getByRole('heading', { name, exact: true })

/** What a key press would go to: a thing to press by its text, and else the page that it stands on. */
const focused = (page: Page) =>
  page.evaluate(() => {
    const element = document.activeElement
    const isControl = element?.matches('[role=button], input')
    return isControl ? element?.textContent : element?.querySelector('h1')?.textContent
  })

/** Opened from the list, so that there is a page to go back to. */
const openDemo = async (options: BrowserContextOptions = {}) => {
  const phone = await openPhone({ url: `${app.url}/gallery`, ...options })
  await press(phone.page, 'Navigation')
  await title(phone.page, 'Wallet').waitFor()
  return phone
}

test('Back leads to the page before, and the focus to what had opened the next one', async () => {
  const { page, errors, close } = await openDemo()
  await expect.poll(() => focused(page)).toBe('Navigation')
  await page.getByRole('button', { name: 'Navigation', exact: true }).waitFor({ state: 'hidden' })
  await back(page)
  await title(page, 'Gallery').waitFor()
  await expect.poll(() => focused(page)).toBe('Navigation')
  expect(errors).toEqual([])
  await close()
})

test('the focus follows the pages of a modal, which Escape closes one by one', async () => {
  const { page, errors, close } = await openDemo()
  await press(page, 'Open a modal')
  await expect.poll(() => focused(page)).toBe('Send')
  await page.getByPlaceholder('Amount').fill('1')
  await press(page, 'Continue')
  await expect.poll(() => focused(page)).toBe('Confirm')

  await page.keyboard.press('Escape')
  await expect.poll(() => focused(page)).toBe('Continue')
  await page.keyboard.press('Escape')
  await expect.poll(() => focused(page)).toBe('Open a modal')
  expect(errors).toEqual([])
  await close()
})

test('in a wide window, Escape closes the modal in front, and then the dialog in the page beneath', async () => {
  const { page, errors, close } = await openDemo({ viewport: { width: 1280, height: 900 }, isMobile: false })
  const dialog = page.getByRole('dialog', { name: 'Send coins?' })
  await press(page, 'Ask in the page')
  await press(page, 'Enter an amount')
  await expect.poll(() => focused(page)).toBe('Send')
  await page.keyboard.press('Escape')
  await expect.poll(() => focused(page)).toBe('Enter an amount')
  expect(await dialog.isVisible()).toBe(true)
  await page.keyboard.press('Escape')
  await dialog.waitFor({ state: 'detached' })
  expect(errors).toEqual([])
  await close()
})

test('a locked page holds against Back and Escape until it is unlocked', async () => {
  const { page, errors, close } = await openDemo()
  await press(page, 'Open a locked modal')
  await title(page, 'Locked').waitFor()
  const closeButton = page.getByRole('button', { name: 'Close', exact: true })
  await page.keyboard.press('Escape')
  await back(page)
  // Whatever leaves has moved away by then.
  await page.waitForTimeout(500)
  expect(await title(page, 'Locked').isVisible()).toBe(true)
  expect(await closeButton.count()).toBe(0)

  await press(page, 'Unlock')
  await closeButton.click()
  await expect.poll(() => focused(page)).toBe('Open a locked modal')
  expect(errors).toEqual([])
  await close()
})

test('pages that a reload closed take no press of Back or Forward', async () => {
  const { page, errors, close } = await openPhone({ url: `${app.url}/gallery` })
  await page.goto(app.url)
  await createWallet(page, { isBackedUp: false })
  const home = page.url()
  await page.getByRole('button', { name: 'Account 1' }).first().click()
  await title(page, 'Accounts').waitFor()
  await page.reload()
  await unlock(page)

  await page.evaluate(() => history.forward())
  // Whatever goes there and returns has done so by then.
  await page.waitForTimeout(500)
  expect(page.url()).toBe(home)
  await back(page)
  await page.waitForURL('**/gallery')
  expect(errors).toEqual([])
  await close()
})
