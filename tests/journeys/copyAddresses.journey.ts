/*
 * Creates a wallet in the app's page, derives the first 100 addresses of its phrase with ethers,
 * and compares them with what the page puts on the clipboard. The first pass copies the one
 * address of the only account. The second asks for 100 by number, cancels midway, starts again and
 * also downloads them as a file.
 */
import { HDNodeWallet } from 'ethers'
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { createWallet } from './support/createWallet'
import { openPhone } from './support/openPhone'
import { runApp } from './support/runApp'

const app = await runApp()

const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).last().click()
const copyAll = async (page: Page) => {
  // Emptied first, so that text found afterwards must come from this press. Otherwise the second
  // call could return the single address left by the first.
  await page.evaluate(() => navigator.clipboard.writeText(''))
  await press(page, 'Copy all')
  const read = () => page.evaluate(() => navigator.clipboard.readText())
  await expect.poll(read).not.toBe('')
  return (await read()).split('\n')
}

test('100 addresses are copied in one go, those of a stopped derivation never', async () => {
  const permissions = ['clipboard-read', 'clipboard-write']
  const { page, errors, close } = await openPhone({ url: app.url, permissions })
  const phrase = (await createWallet(page)).join(' ')
  const addresses = Array.from(
    { length: 100 },
    (_, index) => HDNodeWallet.fromPhrase(phrase, '', `m/44'/60'/0'/0/${index}`).address,
  )
  await page.getByRole('button', { name: 'Account 1' }).first().click()
  await press(page, 'Options for Wallet 1')
  await press(page, 'Copy addresses')

  await page.getByText('1 account', { exact: true }).waitFor()
  await press(page, 'Continue')
  expect(await copyAll(page)).toEqual(addresses.slice(0, 1))
  await page.goBack()

  await page.getByRole('radio', { name: 'By number' }).click()
  await page.getByRole('textbox', { name: 'Number of addresses' }).fill('101')
  await page.getByText('You can create up to 100 addresses at once').waitFor()
  expect(await page.getByRole('button', { name: 'Continue' }).isDisabled()).toBe(true)
  await press(page, '100')
  await press(page, 'Continue')
  // The count has to begin with 1 to 9, so "0/100" doesn't match, and the cancelling hits a
  // derivation that has already produced something.
  await page.getByText(/^Getting addresses [1-9]\d*\/100$/).waitFor()
  await press(page, 'Cancel')
  await page.getByRole('dialog').waitFor({ state: 'detached' })
  await press(page, 'Continue')
  expect(await copyAll(page)).toEqual(addresses)
  const download = page.waitForEvent('download')
  await press(page, 'Download')
  expect((await download).suggestedFilename()).toMatch(/^addresses-.*\.csv$/)
  expect(errors).toEqual([])
  await close()
})
