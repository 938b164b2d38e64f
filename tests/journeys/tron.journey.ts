/*
 * Pays a token on a simulated Tron chain from a fresh wallet and checks what the wallet tells of
 * the cost in energy and bandwidth, before and after the payment is confirmed. A mistyped
 * recipient has to be refused on the way. At the end, the chain's own record shows that one
 * transaction was sent.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { evmChain } from '../../device-host/chains/evm/evmChain'
import { createTronChain } from '../support/createTronChain'
import { createWallet } from './support/createWallet'
import { openPhone } from './support/openPhone'
import { runApp } from './support/runApp'

const tron = createTronChain()
// The friend is no contract.
tron.script.code = '0x'
const app = await runApp({ chains: [evmChain(), tron.row] })
const friend = 'TJRabPrwbZy45sbavfcjinPJC18kjpRTv8'

/** While a page slides in, the one beneath has its buttons, too. */
const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).last().click()

test('pays a token on Tron, and tells what that takes beside coins', async () => {
  const { page, errors, close } = await openPhone({ url: app.url })
  await createWallet(page)
  // The button bears the name of the network in view and opens the choice of others.
  await press(page, 'Local test chain')
  await page.getByText('Tron', { exact: true }).click()
  await page.getByText('USDT', { exact: true }).first().waitFor()

  await press(page, 'Send')
  await page.getByText('Select token').waitFor()
  // The token is also listed on the page beneath, so the last match is the one in the selection.
  await page.getByText('USDT', { exact: true }).last().click()
  const recipient = page.getByRole('textbox', { name: 'Recipient' })
  // Changing the last character from 8 to 9 breaks the checksum that Tron addresses carry, while
  // length and alphabet still fit.
  await recipient.fill(friend.replace(/8$/, '9'))
  await page.getByText('Invalid address').waitFor()
  await recipient.fill(friend)
  await page.getByRole('textbox', { name: 'Amount' }).fill('2')
  await press(page, 'Next')

  await page.getByText('-2 USDT').waitFor()
  await page.getByText('65,000 energy, 345 bandwidth').waitFor()
  await press(page, 'Energy and bandwidth')
  // The payment takes 345 of 600 bandwidth, which leaves 255.
  await page.getByText('255 / 600').waitFor()
  await press(page, 'Close')
  await press(page, 'Details')
  await page.getByText('65,000 Energy', { exact: true }).waitFor()
  await press(page, 'Close')
  await press(page, 'Confirm')
  await page.getByText('Success', { exact: true }).waitFor()
  await press(page, 'Close')
  await page.getByRole('tab', { name: 'History' }).click()
  await page.getByText('-2 USDT').first().waitFor()
  expect(tron.sent.size).toBe(1)

  await press(page, 'TRX staking')
  await page.getByText('tronscan.org').waitFor()
  expect(errors).toEqual([])
  await close()
})
