import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { passcode, setPasscode, waitForWallet } from './support/createWallet'
import { openPhone } from './support/openPhone'
import { runApp } from './support/runApp'

const app = await runApp()

const phrase = 'legal winner thank year wave sausage worth useful legal winner thank yellow'
const backupPassword = 'correct horse battery'

/** The names of rows begin with their titles. */
const press = (page: Page, name: string) =>
  page
    .getByRole('button', { name: new RegExp(`^${name}`) })
    .last()
    .click()

const openWallet = async () => {
  const phone = await openPhone({ url: app.url, reducedMotion: 'reduce' })
  const { page } = phone
  await press(page, 'Get started')
  await press(page, 'Add an existing wallet')
  await press(page, 'Recovery phrase')
  await page.getByRole('textbox', { name: 'Word 1', exact: true }).fill(phrase)
  await press(page, 'Confirm')
  await setPasscode(page)
  await waitForWallet(page)
  return phone
}

/** Until the member is asked for the backup password. On one phone at a time: the latest e-mail's code counts. */
const turnOnSync = async (page: Page) => {
  await page.getByTestId('kelvra-id-button').click()
  await page.getByRole('textbox', { name: 'Email' }).fill('ada@example.org')
  await press(page, 'Continue')
  const code = (await page.getByTestId('simulated-email-code').textContent()) ?? ''
  await page.getByRole('textbox', { name: 'Verification code' }).fill(code)
  await press(page, 'Kelvra Cloud')
  await page.getByRole('switch', { name: 'Sync this device' }).click()
  await page.getByText('Enter your passcode to turn on Kelvra Cloud.').waitFor()
  await page.keyboard.type(passcode)
}

const enterPassword = async (page: Page, password: string) => {
  await page.getByLabel('Password', { exact: true }).fill(password)
  await press(page, 'Confirm')
}

/** From the sync's page to the list of accounts. */
const openAccounts = async (page: Page) => {
  await page.getByText(/^Last synced/).waitFor()
  await page.goBack()
  await page.goBack()
  await press(page, 'Account 1')
}

const rename = async (page: Page, { from, to }: { from: string; to: string }) => {
  await press(page, `Options for ${from}`)
  await press(page, 'Rename')
  await page.getByRole('dialog').getByRole('textbox').fill(to)
  await press(page, 'Confirm')
}

test('a wallet is renamed on the other phone, too, once that has the backup password', async () => {
  const [a, b] = await Promise.all([openWallet(), openWallet()])
  await turnOnSync(a.page)
  await press(a.page, 'Continue')
  await a.page.getByLabel('Confirm password').fill(backupPassword)
  await enterPassword(a.page, backupPassword)
  await openAccounts(a.page)
  await rename(a.page, { from: 'Wallet 1', to: 'Savings' })

  await turnOnSync(b.page)
  await enterPassword(b.page, 'correct horse')
  await b.page.getByText('Incorrect password').waitFor()
  await enterPassword(b.page, backupPassword)
  await openAccounts(b.page)
  await b.page.getByText('Savings').first().waitFor()

  await rename(b.page, { from: 'Savings', to: 'Holiday' })
  await a.page.getByText('Holiday').first().waitFor({ timeout: 5000 })
  expect([...a.errors, ...b.errors]).toEqual([])
})
