/*
 * Moves sample wallets of the previous version into the app, first without their old password and
 * then with it, and reads the exported network settings. The gallery writes the old data, so the
 * journey begins with a phone that has no wallet yet. It declines the offer, finds it again in the
 * settings, and twice leaves the phone alone to see that an entered password or an open recovery
 * phrase doesn't stay within reach. What moved in the first round is still there for the second.
 */
import { readFile } from 'node:fs/promises'
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { passcode, setPasscode } from './support/createWallet'
import { leaveFor } from './support/leaveFor'
import { openPhone } from './support/openPhone'
import { readFirstScreen } from './support/readFirstScreen'
import { runApp } from './support/runApp'
import { turnOnDeveloperMode } from './support/turnOnDeveloperMode'
import { unlock } from './support/unlock'

const app = await runApp()

/**
 * Without exact, a string also matches as part of a longer name, so patterns are used where the
 * beginning or the whole matters.
 */
const press = (page: Page, name: string | RegExp) => page.getByRole('button', { name }).click()

const exportFile = async (page: Page, at: number) => {
  // Waiting for the download must begin before the click, or the event could pass unseen.
  const [download] = await Promise.all([
    page.waitForEvent('download'),
    page.getByRole('button', { name: 'Export', exact: true }).nth(at).click(),
  ])
  return [download.suggestedFilename(), await readFile(await download.path(), 'utf8')]
}

const openFromSettings = async (page: Page) => {
  await press(page, 'Settings')
  await press(page, /^Backup/)
  await press(page, /^Wallets of the previous version/)
}

const openList = async (page: Page) => {
  await press(page, /^Move wallets$/)
  // The same password with which the sample data is written below.
  await page.locator('input[aria-label="Enter v4 password"]').fill('short')
  await press(page, 'Confirm')
  await page.getByRole('button', { name: 'Old wallet' }).waitFor()
}

test('wallets of the previous version move over, and those that need its password once that is known', async () => {
  const { page, errors, close } = await openPhone({ url: app.url })
  await page.getByRole('button', { name: 'Get started' }).waitFor()
  await turnOnDeveloperMode(page)
  await page.goto(new URL('/gallery/Send', app.url).href)
  await page.getByRole('textbox', { name: 'Old password' }).fill('short')
  // Writing the data loads the page again. The wait is set up before the press so that a quick
  // load isn't missed.
  await Promise.all([page.waitForEvent('load'), press(page, 'Write sample data')])

  // An empty home before it would look as if they were gone.
  expect(await readFirstScreen(page, app.url)).toContain('Move wallets')
  await press(page, 'Close')
  await press(page, 'Confirm')
  await page.getByText('No wallet').waitFor()
  // Once declined, the offer doesn't come back at the next start; from then on the way leads
  // through the settings.
  await page.reload()
  await page.getByRole('button', { name: 'Get started' }).waitFor()
  await page.keyboard.press('Escape')
  await openFromSettings(page)
  await openList(page)
  // Whoever picks up a phone that doesn't lock mustn't go on with the password that was entered.
  await leaveFor(page, 5)
  await page.getByRole('button', { name: 'Old wallet' }).waitFor({ state: 'detached' })
  await page.clock.resume()
  await press(page, /^Move wallets$/)
  // Without the password, the move goes on with the wallets that don't need it, and the others are
  // marked.
  await press(page, 'Forgot it?')
  await press(page, 'Continue')
  await setPasscode(page)
  await page.getByText('Needs the old password').first().waitFor()
  await press(page, 'Done')
  await page.getByText('Old device account').waitFor()

  await openFromSettings(page)
  await openList(page)
  await press(page, 'Old wallet')
  // The phrase of an old wallet is shown only after the passcode of the new app, though the old
  // password was just entered.
  await page.getByText('Enter your passcode').waitFor()
  await page.keyboard.type(passcode)
  await page.getByText('Your recovery phrase').waitFor()
  await leaveFor(page, 5)
  await unlock(page)
  await page.clock.resume()
  // After the lock, the old password has to be entered once more.
  await openList(page)
  await press(page, 'Continue')
  await press(page, 'Confirm')
  await page.getByText('Your wallets are here').waitFor()
  await press(page, 'Done')
  await press(page, /^Old device account/)
  await page.getByText('Old wallet').click()
  await press(page, /^Old savings/)
  await page.getByText('0xf39F').first().waitFor()

  await press(page, 'Settings')
  await press(page, /^Networks/)
  await press(page, /^Export network settings/)
  // The whole text is compared, with its Windows line ends.
  expect(await exportFile(page, 0)).toEqual([
    'networks_and_tokens.txt',
    'Network: Old test network\r\nRPC URL: https://node.example/rpc\r\nChain ID: 31999\r\nSymbol: OLD\r\nBlockchain Explore URL: https://explorer.example\r\nToken contract: 0x5FbDB2315678afecb367f032d93F642f64180aa3\r\n',
  ])
  // Each network's name or identifier stands above its addresses in their order, and a line of two
  // dashes parts it from the next.
  expect(await exportFile(page, 1)).toEqual([
    'rpc_urls.txt',
    'Ethereum\r\nhttps://first.example/rpc\r\nhttps://second.example/rpc\r\n--\r\nevm--4242\r\nhttps://third.example/rpc',
  ])
  expect(errors).toEqual([])
  await close()
})
