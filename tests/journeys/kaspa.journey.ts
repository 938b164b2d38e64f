/*
 * Follows a Kaspa wallet in the app against a ledger that lives in this process. The ledger joins
 * the app as one of its chains, and the test steers it through control.hold and reads the result
 * from tokenTransfers. First both kinds of accounts show their addresses, then a token transfer is
 * cut in two by a reload and has to finish afterwards.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { evmChain } from '../../device-host/chains/evm/evmChain'
import { createKaspaLedger } from '../support/kaspa/createKaspaLedger'
import { createWallet } from './support/createWallet'
import { openPhone } from './support/openPhone'
import { readCode } from './support/readCode'
import { runApp } from './support/runApp'
import { unlock } from './support/unlock'

const ledger = createKaspaLedger({ firstCoins: '20' })
const app = await runApp({ chains: [evmChain(), ledger.row] })
const friend = 'kaspa:qqd6e65yefepe9wk0m9vuxdufxd80sphy67gwwd0vdaumzdt4tc9s3qt0lqeh'

/** While a page slides in, the one beneath has its buttons, too. */
const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).last().click()

/** From the home page and back. */
async function readAddress(page: Page): Promise<string> {
  await press(page, 'Receive')
  await page.getByRole('button', { name: 'Receive from another wallet' }).click()
  const address = (await page.getByTestId('receive-address').textContent()) ?? ''
  const code = page.getByRole('img', { name: 'QR code' }).locator('..')
  // Polled, because the code may not be drawn yet when the address is already there.
  await expect.poll(() => readCode({ page, code })).toBe(address)
  await press(page, 'Back')
  await press(page, 'Close')
  return address
}

test('both kinds of accounts receive, and tokens arrive though the app ends before their second half', async () => {
  const { page, errors, close } = await openPhone({ url: app.url })
  await createWallet(page)
  await press(page, 'Local test chain')
  await page.getByText('Kaspa', { exact: true }).click()
  await press(page, 'Create address')
  await page.getByText('20', { exact: true }).first().waitFor()
  const address = await readAddress(page)
  await press(page, 'Kaspa Kelvra')
  await page.getByText('Kaspa Official', { exact: true }).click()
  await press(page, 'Create address')
  await page.getByText('20', { exact: true }).first().waitFor()
  // The other kind of account must have an address of its own.
  expect(await readAddress(page)).not.toBe(address)

  await press(page, 'Send')
  await page.getByRole('group', { name: 'Select token' }).getByText('NACHO', { exact: true }).first().click()
  const recipient = page.getByRole('textbox', { name: 'Recipient' })
  // Puts a 9 in place of the final h, which breaks the address's checksum.
  await recipient.fill(`${friend.slice(0, -1)}9`)
  await page.getByText('Invalid address').waitFor()
  // The prefix names the test network, so this is told apart from a mistyped address and gets
  // another message.
  await recipient.fill('kaspatest:qqd6e65yefepe9wk0m9vuxdufxd80sphy67gwwd0vdaumzdt4tc9ssxd5s7gn')
  await page.getByText('This address belongs to another network').waitFor()
  await recipient.fill(friend)
  await page.getByRole('textbox', { name: 'Amount' }).fill('7')
  await press(page, 'Next')
  await page.getByText('-7 NACHO').waitFor()
  // Must be set before "Confirm", so that the second half can't go through before the reload.
  ledger.control.hold = true
  await press(page, 'Confirm')
  await page.getByText('Transaction ID').waitFor()
  await page.reload()
  expect(ledger.tokenTransfers).toEqual([])

  ledger.control.hold = false
  await unlock(page)
  await page.getByText('History', { exact: true }).click()
  // Nobody confirms again after unlocking: the app has to finish by itself. The match also fixes
  // the length, so a transfer sent twice would not pass.
  await expect
    .poll(() => ledger.tokenTransfers, { timeout: 30_000 })
    .toMatchObject([{ tick: 'NACHO', to: friend }])
  expect(errors).toEqual([])
  await close()
})
