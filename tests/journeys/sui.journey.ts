/*
 * Takes a new wallet to a simulated Sui chain and holds what the screen says against what that
 * chain records. The row given to the app and the ledger read at the end belong to one object in
 * the test's process, so a payment confirmed on the phone can be looked up directly. The address
 * shown for receiving is compared with the QR code, and later with the sender of that payment.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { evmChain } from '../../device-host/chains/evm/evmChain'
import { writeAmount } from '@shared/numbers/writeAmount'
import { createSuiChain } from '../support/sui/createSuiChain'
import { createWallet } from './support/createWallet'
import { openPhone } from './support/openPhone'
import { readCode } from './support/readCode'
import { runApp } from './support/runApp'

const sui = createSuiChain()
const app = await runApp({ chains: [evmChain(), sui.row] })
/**
 * 32 times `ab` makes 64 hex digits, the full length of a Sui address.
 */
const friend = `0x${'ab'.repeat(32)}`

/** While a page slides in, the one beneath has its buttons, too. */
const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).last().click()

test('shows an address on Sui as a code, explains a wrong one, and sends the whole balance', async () => {
  const { page, errors, close } = await openPhone({ url: app.url })
  await createWallet(page)
  await press(page, 'Local test chain')
  await page.getByText('Sui', { exact: true }).click()
  await press(page, 'Create address')
  await page.getByText('10', { exact: true }).first().waitFor()

  await press(page, 'Receive')
  await page.getByRole('button', { name: 'Receive from another wallet' }).click()
  // Anchored at both ends, so a shortened address doesn't match.
  const shown = await page.getByText(/^0x[\da-f]{64}$/).textContent()
  const code = page.getByRole('img', { name: 'QR code' }).locator('..')
  expect(await readCode({ page, code })).toBe(shown)
  await press(page, 'Back')
  // `press` takes the last match, so the earlier page has to be back before Close is pressed.
  await page.getByRole('button', { name: 'Receive from another wallet' }).waitFor()
  await press(page, 'Close')

  await press(page, 'Send')
  await page.getByText('Select token').waitFor()
  await page.getByText('SUI', { exact: true }).last().click()
  const recipient = page.getByRole('textbox', { name: 'Recipient' })
  // One digit short: 63 instead of 64 has to be refused before the full address is accepted.
  await recipient.fill(friend.slice(0, -1))
  await page.getByText('Invalid address').waitFor()
  await recipient.fill(friend)
  await page.getByText('Max', { exact: true }).click()
  await press(page, 'Next')

  // Max keeps the network fee back from the 10 SUI, so the figure begins with 9. It is read before
  // confirming, while this page is still there.
  const amount = await page.getByText(/^-9\.\d+ SUI$/).textContent()
  await press(page, 'Confirm')
  await page.getByText('Success', { exact: true }).waitFor()
  const [paid] = sui.ledger.payments
  expect(paid).toMatchObject({ from: shown, to: friend })
  // The ledger counts in units of nine decimals: 9,990,000,000 of them would be 9.99 SUI. Without
  // a payment the amount would be zero and the comparison would fail.
  expect(amount).toBe(`-${writeAmount({ units: paid?.units ?? 0n, decimals: 9 })} SUI`)
  expect(errors).toEqual([])
  await close()
})
