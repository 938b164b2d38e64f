import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { createWallet, passcode, setPasscode } from './support/createWallet'
import { openPhone } from './support/openPhone'
import { runApp } from './support/runApp'
import { seeAbove } from './support/seeAbove'

const app = await runApp()
const backupPassword = 'lamp orbit cactus'

const press = (page: Page, name: string | RegExp) => page.getByRole('button', { name }).first().click()
const signIn = async (page: Page, member = 'first@drive.example') => {
  await press(page, /^Google Drive/)
  await press(page, 'Sign in')
  await press(page, member)
}
const type = (page: Page, name: string, text: string) =>
  page.getByRole('textbox', { name, exact: true }).fill(text)

const readAddress = async (page: Page) => {
  await press(page, 'Receive')
  await press(page, 'Receive from another wallet')
  const address = await page.getByTestId('receive-address').textContent()
  await press(page, 'Back')
  await press(page, 'Close')
  return address
}

test('a new phone finds the old one’s backup on the drive, and has its wallet', async () => {
  const old = await openPhone({ url: app.url })
  await createWallet(old.page)
  const address = await readAddress(old.page)
  await press(old.page, /^Settings/)
  await press(old.page, /^Backup/)
  await signIn(old.page)
  await old.page.getByRole('button', { name: 'Back up now' }).waitFor()
  // The button that had the focus is gone.
  await expect.poll(() => old.page.evaluate(() => document.activeElement?.role)).toBe('group')
  await press(old.page, 'Back up now')
  // Nobody goes on without having come past all of it.
  await old.page.setViewportSize({ width: 195, height: 422 })
  const goOn = old.page.getByRole('button', { name: 'Continue' })
  await seeAbove({ text: old.page.getByText('You choose a password'), button: goOn })
  await goOn.click()
  await old.page.setViewportSize({ width: 390, height: 844 })
  await type(old.page, 'Password', backupPassword)
  await type(old.page, 'Confirm password', backupPassword)
  await press(old.page, 'Confirm')
  await old.page.getByText('Enter your passcode').waitFor()
  await old.page.keyboard.type(passcode)
  await old.page.getByText('Backup saved').waitFor()

  const fresh = await openPhone({ url: app.url })
  await press(fresh.page, 'Get started')
  await press(fresh.page, /existing wallet/)
  await signIn(fresh.page)
  await press(fresh.page, /1 wallet/)
  await press(fresh.page, 'Restore')
  await type(fresh.page, 'Password', `${backupPassword}es`)
  await press(fresh.page, 'Confirm')
  await fresh.page.getByText('Incorrect. Try again.').waitFor()
  await type(fresh.page, 'Password', backupPassword)
  await press(fresh.page, 'Confirm')
  await setPasscode(fresh.page)
  await fresh.page.getByText('Backup restored').waitFor()
  expect(await readAddress(fresh.page)).toBe(address)
  // It has brought all accounts.
  expect(await fresh.page.getByText('If you had more, add them').count()).toBe(0)
  expect([...old.errors, ...fresh.errors]).toEqual([])
})

test('home shows what came back, also where it was only a watched address', async () => {
  const member = 'second@drive.example'
  const old = await openPhone({ url: app.url })
  await press(old.page, 'Get started')
  await press(old.page, /existing wallet/)
  await press(old.page, /^Watch/)
  await old.page.getByRole('textbox').fill('0x8ba1f109551bD432803012645Ac136ddd64DBA72')
  await press(old.page, 'Continue')
  await press(old.page, 'Confirm')
  await press(old.page, /^Settings/)
  await press(old.page, /^Backup/)
  await signIn(old.page, member)
  await press(old.page, 'Back up now')
  await press(old.page, 'Continue')
  await type(old.page, 'Password', backupPassword)
  await type(old.page, 'Confirm password', backupPassword)
  await press(old.page, 'Confirm')
  await old.page.getByText('Backup saved').waitFor()

  const fresh = await openPhone({ url: app.url })
  await press(fresh.page, 'Get started')
  await press(fresh.page, /existing wallet/)
  await signIn(fresh.page, member)
  await press(fresh.page, /1 account/)
  await press(fresh.page, 'Restore')
  await type(fresh.page, 'Password', backupPassword)
  await press(fresh.page, 'Confirm')
  await fresh.page.getByText('0x8ba1…BA72').waitFor()
})
