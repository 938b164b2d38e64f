/*
 * Two phones, each with a wallet of its own, log in with one e-mail address; the first then logs
 * the other out and deletes the account. openLogin goes as far as the code, which it reads from
 * the page itself, and enterCode types it in. The order matters: the lost phone has to be logged
 * in before the other one can find it in its list, and the deletion starts from the login that the
 * first phone still has.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { createWallet, passcode } from './support/createWallet'
import { openPhone } from './support/openPhone'
import { runApp } from './support/runApp'

const app = await runApp()

const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click()
const enterCode = (page: Page, code: string) =>
  page.getByRole('textbox', { name: 'Verification code' }).fill(code)
/**
 * Waits for the element, as textContent does, so the code may come a little after the press that
 * asked for it.
 */
const readCode = async (page: Page) => (await page.getByTestId('simulated-email-code').textContent()) ?? ''

const openLogin = async (page: Page) => {
  await page.getByTestId('kelvra-id-button').click()
  await page.getByRole('textbox', { name: 'Email' }).fill('ada@example.org')
  await press(page, 'Continue')
  return readCode(page)
}

test('a member logs another phone out, and ends the account by passcode and e-mail', async () => {
  const [phone, lost] = await Promise.all([openPhone({ url: app.url }), openPhone({ url: app.url })])
  const { page } = phone
  await Promise.all([page, lost.page].map((each) => createWallet(each, { isBackedUp: false })))

  await enterCode(lost.page, await openLogin(lost.page))
  await lost.page.getByText('ada@example.org', { exact: true }).waitFor()
  const code = await openLogin(page)
  // Differs from the real code whatever that is: 000000 is tried, or 111111 if the code happens to
  // be 000000. One wrong try must leave the real code valid for the next line.
  await enterCode(page, code === '000000' ? '111111' : '000000')
  await page.getByText('This code is wrong or has expired').waitFor()
  await enterCode(page, code)

  await page.getByText('Where you’re logged in').click()
  await page.getByText('This device').waitFor()
  await page.getByRole('button', { name: 'Log out', exact: true }).last().click()
  await page.getByRole('dialog').getByRole('button', { name: 'Log out', exact: true }).click()
  await lost.page.getByText('You’ve been logged out').waitFor()
  await press(lost.page, 'Got it')
  await lost.page.getByText('You’re not logged in').waitFor()

  await page.goBack()
  await press(page, 'Delete Kelvra ID')
  await page.getByTestId('page-footer-confirm').click()
  await page.getByText('Enter your passcode').waitFor()
  await page.keyboard.type(passcode)
  // The deletion has a code of its own, so it is read anew; the one from the login isn't used
  // again.
  await enterCode(page, await readCode(page))
  await page.getByText('Kelvra ID deleted').waitFor()
  await press(page, 'Done')
  // Gets through only if the page offers the login again and a new code comes for the same
  // address.
  await openLogin(page)
  expect([phone.errors, lost.errors]).toEqual([[], []])
})
