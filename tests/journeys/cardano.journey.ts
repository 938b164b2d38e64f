import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { evmChain } from '../../device-host/chains/evm/evmChain'
import { createCardanoLedger, gold } from '../support/ada/createCardanoLedger'
import { createWallet } from './support/createWallet'
import { openPhone } from './support/openPhone'
import { readCode } from './support/readCode'
import { runApp } from './support/runApp'

const ledger = createCardanoLedger({ firstCoins: '20' })
const app = await runApp({ chains: [evmChain(), ledger.row] })
const friend = 'addr1vx2fxv2umyhttkxyxp8x0dlpdt3k6cwng5pxj3jhsydzers66hrl8'

/** While a page slides in, the one beneath has its buttons, too. */
const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).last().click()

async function openAccount() {
  const phone = await openPhone({ url: app.url })
  const { page } = phone
  await createWallet(page)
  await press(page, 'Local test chain')
  await page.getByText('Cardano', { exact: true }).click()
  await press(page, 'Create address')
  await page.getByText('23', { exact: true }).first().waitFor()
  return phone
}

test('shows the address as a code', async () => {
  const { page, errors, close } = await openAccount()
  await press(page, 'Receive')
  await page.getByRole('button', { name: 'Receive from another wallet' }).click()
  const shown = await page.getByText(/^addr1\w{98}$/).textContent()
  const code = page.getByRole('img', { name: 'QR code' }).locator('..')
  expect(await readCode({ page, code })).toBe(shown)
  expect(errors).toEqual([])
  await close()
})

test('explains wrong recipients, and sends all that the account’s tokens can do without', async () => {
  const { page, errors, close } = await openAccount()
  // Before, there is nothing to choose from.
  await page.getByText(gold.symbol, { exact: true }).first().waitFor()
  await press(page, 'Send')
  await page.getByRole('group', { name: 'Select token' }).getByText('ADA', { exact: true }).first().click()
  const recipient = page.getByRole('textbox', { name: 'Recipient' })
  await recipient.fill(`${friend.slice(0, -1)}9`)
  await page.getByText('Invalid address').waitFor()
  await recipient.fill('addr_test1vz2fxv2umyhttkxyxp8x0dlpdt3k6cwng5pxj3jhsydzerspjrlsz')
  await page.getByText('This address belongs to another network').waitFor()
  await recipient.fill(friend)
  await page.getByText('Max', { exact: true }).click()
  await press(page, 'Next')

  const shown = await page.getByText(/^-21\.\d+ ADA$/).textContent()
  await press(page, 'Confirm')
  await page.getByText('Success', { exact: true }).waitFor()
  const paid = ledger.payments[0]?.outputs.find(({ address }) => address === friend)?.value.get('lovelace')
  expect(shown).toBe(`-${Number(paid) / 1e6} ADA`)
  expect(errors).toEqual([])
  await close()
})
