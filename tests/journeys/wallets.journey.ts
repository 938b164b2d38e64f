/*
 * Drives the running app in a browser page through the care of accounts and wallets: naming,
 * ordering, switching, exporting a key and removing. One app serves the whole file, while each
 * test opens its own phone, makes its own wallet and finally expects that no page errors were
 * gathered. The small helpers find things by role and visible name, so wording changed in the app
 * has to be changed here too. The last two tests start without a backup, because the warnings they
 * look for depend on it.
 */
import { computeAddress } from 'ethers'
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { backUpPhrase, createWallet, passcode } from './support/createWallet'
import { expectNoTraces } from './support/expectNoTraces'
import { openPhone } from './support/openPhone'
import { readTraces } from './support/readTraces'
import { runApp } from './support/runApp'

const app = await runApp()

/** Of those with the name, the topmost. */
const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).last().click()
/**
 * Expects the given account to be the one in use, since its name is looked for on the button that
 * opens the list. The name matches as part of a longer label. Waiting for the heading keeps later
 * presses from landing on the screen beneath.
 */
const openAccounts = async (page: Page, current: string) => {
  await page.getByRole('button', { name: current }).first().click()
  await page.getByRole('heading', { name: 'Accounts' }).waitFor()
}
const choose = async (page: Page, subject: string, option: string) => {
  await press(page, `Options for ${subject}`)
  await press(page, option)
}
const enterPasscode = async (page: Page) => {
  await page.getByRole('heading', { name: 'Enter your passcode' }).waitFor()
  await page.keyboard.type(passcode)
}

test('accounts are renamed, added, ordered, switched and removed', async () => {
  const { page, errors, close } = await openPhone({ url: app.url })
  await createWallet(page)
  await openAccounts(page, 'Account 1')
  // The name has to come first and an address has to follow, which keeps buttons such as "Options
  // for Account 1" out of the rows.
  const rows = page.getByRole('button', { name: /^(Account \d|Savings).*0x/ })
  const names = async () => (await rows.allTextContents()).map((text) => /Account \d|Savings/.exec(text)?.[0])

  await choose(page, 'Account 1', 'Rename')
  await page.getByRole('textbox').fill('Savings')
  await press(page, 'Confirm')
  await press(page, 'Add account')
  await expect.poll(names).toEqual(['Savings', 'Account 2'])
  // The first account already holds this name, so the second attempt must be refused and the
  // dialog left by Cancel.
  await choose(page, 'Account 2', 'Rename')
  await page.getByRole('textbox').fill('Savings')
  await press(page, 'Confirm')
  await page.getByText('This name is already taken').waitFor()
  await press(page, 'Cancel')
  await choose(page, 'Account 2', 'Move to top')
  await expect.poll(names).toEqual(['Account 2', 'Savings'])

  // Picking the row switches accounts. The next line proves it, because it can only open the list
  // through a button that bears the new name.
  await rows.filter({ hasText: 'Account 2' }).click()
  await openAccounts(page, 'Account 2')
  await choose(page, 'Account 2', 'Remove account')
  // The same words stand on the option and on the button that confirms it; press takes the last
  // match, which is the one on top.
  await press(page, 'Remove account')
  await expect.poll(names).toEqual(['Savings'])
  await press(page, 'Close')
  // The account in use was the one removed, so the app has to fall back to the remaining one.
  await page.getByRole('button', { name: 'Savings' }).first().waitFor()
  await expectNoTraces(page)
  expect(errors).toEqual([])
  await close()
})

test('a key shows only with a backup and the passcode, and leaves no trace', async () => {
  const { page, errors, close } = await openPhone({ url: app.url })
  await createWallet(page, { isBackedUp: false })
  await openAccounts(page, 'Account 1')
  // Nor is anybody paid at an address that could be lost.
  await choose(page, 'Wallet 1', 'Copy addresses')
  await page.getByRole('dialog').getByText('Back up your wallet').waitFor()
  await press(page, 'Cancel')
  await page.getByRole('dialog').waitFor({ state: 'detached' })
  await choose(page, 'Account 1', 'Export private key')
  await press(page, 'Back up')
  await press(page, 'Back up by hand')
  // Not awaited yet: the passcode has to be typed while this is under way. The words are collected
  // two lines below.
  const backup = backUpPhrase(page)
  await enterPasscode(page)
  const phrase = (await backup).join(' ')
  await page.getByText('Wallet backed up').waitFor()

  const field = page.getByRole('textbox', { name: 'Private key' })
  // A key with its prefix has 66 characters and the mask has 78, so the mask is not one dot for
  // each character.
  const masked = '•'.repeat(78)
  await choose(page, 'Account 1', 'Export private key')
  expect(await field.inputValue()).toBe(masked)
  await press(page, 'Show')
  await enterPasscode(page)
  await expect.poll(() => field.inputValue(), { timeout: 15_000 }).toMatch(/^0x[0-9a-f]{64}$/)
  const key = await field.inputValue()

  await page.goBack()
  await field.waitFor({ state: 'detached' })
  // The screen shows a shortened address. Its ellipsis becomes a wildcard, so 0x12Ab…89Cd turns
  // into ^0x12Ab.*89Cd$ and is held against the full address computed from the key, capitals
  // included.
  const address = await page
    .getByText(/^0x\w{4}…\w{4}$/)
    .last()
    .textContent()
  expect(computeAddress(key)).toMatch(new RegExp(`^${address?.replace('…', '.*')}$`))
  // Having shown the key once must not open it again: the passcode is asked for anew, and closing
  // that question leaves the mask in place.
  await choose(page, 'Account 1', 'Export private key')
  await press(page, 'Show')
  await page.getByRole('heading', { name: 'Enter your passcode' }).waitFor()
  await press(page, 'Close')
  expect(await field.inputValue()).toBe(masked)

  // Finding a known entry first proves that the traces are really read; otherwise the absence
  // checked next would mean nothing. The key goes in without 0x so that it is found with or
  // without the prefix.
  expect(await readTraces(page)).toContain('hd-1')
  await expectNoTraces(page, [phrase, key.slice(2)])
  expect(errors).toEqual([])
  await close()
})

test('a wallet is removed only by somebody who knows what is lost, and leaves no address behind', async () => {
  const { page, errors, close } = await openPhone({ url: app.url })
  await createWallet(page, { isBackedUp: false })
  const address = /0x[0-9a-f]{40}/i
  // The address has to be there before the removal, or its absence at the end would prove nothing.
  await expect.poll(() => readTraces(page)).toMatch(address)
  await openAccounts(page, 'Account 1')
  await choose(page, 'Wallet 1', 'Remove wallet')
  await page.getByText('You haven’t backed up Wallet 1').waitFor()
  const remove = page.getByRole('button', { name: 'Remove wallet' }).last()
  // Without a backup the button stays disabled until the checkbox is ticked.
  expect(await remove.isDisabled()).toBe(true)
  await page.getByRole('checkbox').click()
  await remove.click()
  await page.getByText('Wallet removed').waitFor()
  await page.getByRole('button', { name: 'Create wallet' }).last().waitFor()
  await expect.poll(() => readTraces(page)).not.toMatch(address)
  expect(errors).toEqual([])
  await close()
})
