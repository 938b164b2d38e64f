/*
 * Creates accounts in bulk by their numbers, stops the batch twice, finishes it, and adds the
 * account with the highest number. In the end the copied addresses are compared with those that
 * ethers derives from the same recovery phrase, so a skipped, doubled or misplaced account would
 * show. The steps are one long journey in which each count follows from the accounts made before.
 */
import { HDNodeWallet } from 'ethers'
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { createWallet } from './support/createWallet'
import { openPhone } from './support/openPhone'
import { runApp } from './support/runApp'

const app = await runApp()

const press = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true }).last().click()
const openOption = async (page: Page, name: string) => {
  await press(page, 'Options for Wallet 1')
  await press(page, name)
}
/**
 * The count is part of the button's name, so a selection of another size fails here.
 */
const create = async (page: Page, count: number) => {
  await press(page, `Create (${count})`)
  await page.getByRole('dialog', { name: 'Accounts' }).waitFor()
}

test('100 accounts by their numbers: some are left out, and what a stopped batch made is kept', async () => {
  const permissions = ['clipboard-read', 'clipboard-write']
  const { page, errors, close } = await openPhone({ url: app.url, permissions })
  const phrase = (await createWallet(page)).join(' ')
  // Accounts are counted from 1, the path from 0: account 1 ends in /0, account 2147483648 in
  // /2147483647, the highest index that isn't hardened.
  const addressOf = (number: number) =>
    HDNodeWallet.fromPhrase(phrase, '', `m/44'/60'/0'/0/${number - 1}`).address
  await page.getByRole('button', { name: 'Account 1' }).first().click()

  await openOption(page, 'Manage accounts')
  await press(page, 'By number')
  await press(page, '100')
  await press(page, 'Continue')
  // Both were selected and are now left out. As account 1 exists already, 97 of the 100 remain.
  await page.getByRole('checkbox', { name: /^Account 3 / }).click()
  await page.getByRole('checkbox', { name: /^Account 5 / }).click()

  // Before the first account, and halfway.
  await create(page, 97)
  // By the keyboard, as a finger that is still there presses nothing.
  await page.getByRole('button', { name: 'Cancel' }).last().press('Enter')
  await page.getByRole('dialog').waitFor({ state: 'detached' })
  await create(page, 97)
  // Matches 20 to 69, so at the time of the tap some accounts are made and others aren't.
  await page.getByText(/^Processing [2-6]\d\/97$/).waitFor()
  await press(page, 'Cancel')
  // How many are left depends on when the batch stopped, so any count of two digits will do.
  const rest = page.getByRole('button', { name: /^Create \(\d\d\)$/ })
  await rest.click()
  await page.getByText(/^\d\d accounts$/).waitFor()
  await press(page, 'Done')
  await page.getByText('Accounts 1–10', { exact: true }).waitFor()
  // Ten accounts stand on this page, less numbers 3 and 5.
  await expect.poll(() => page.getByText('Added').count()).toBe(8)

  // The last account that there can be.
  await press(page, 'Page 1')
  // Far beyond the end, this must lead to the last page there is.
  await page.getByTestId('batch-create-account-preview-page-number-input').fill('99999999999')
  await press(page, 'Confirm')
  await page.getByRole('checkbox', { name: /^Account 2147483648 / }).click()
  await create(page, 1)
  await press(page, 'Done')

  await openOption(page, 'Copy addresses')
  // 98 of the first hundred, and the very last one.
  await page.getByText('99 accounts', { exact: true }).waitFor()
  await press(page, 'Continue')
  await press(page, 'Copy all')
  const read = () => page.evaluate(() => navigator.clipboard.readText())
  const numbers = [...Array.from({ length: 100 }, (_, at) => at + 1), 2 ** 31]
  const wanted = numbers.filter((number) => number !== 3 && number !== 5)
  // The addresses must be copied in the order of their numbers, one to a line.
  await expect.poll(read).toBe(wanted.map(addressOf).join('\n'))
  expect(errors).toEqual([])
  await close()
})
