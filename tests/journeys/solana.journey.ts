import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { evmChain } from '../../device-host/chains/evm/evmChain'
import { solChain } from '../../device-host/chains/sol/solChain'
import { createWallet } from './support/createWallet'
import { openPhone } from './support/openPhone'
import { runApp } from './support/runApp'

const app = await runApp({ chains: [evmChain(), solChain()] })
const friend = 'HAgk14JpMQLgt6rVgv7cBQFJWFto5Dqxi472uT3DKpqk'

const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click()

/** Pages beneath may have the same figure. */
const seeBalance = (page: Page, balance: string) =>
  page.getByText(balance, { exact: true }).filter({ visible: true }).first().waitFor()

/** Up to the page that shows what became of it. */
const confirm = async (page: Page) => {
  await press(page, 'Confirm')
  await page.getByText('Success').waitFor()
  await press(page, 'Close')
}

test('a new wallet finds coins on the local Solana chain, sends some, then all that is left', async () => {
  const { page, errors, close } = await openPhone({ url: app.url })
  await createWallet(page)
  await press(page, 'Local test chain')
  await page.getByText('Local test Solana').click()
  await seeBalance(page, '10')

  await press(page, 'Send')
  await page.getByRole('textbox', { name: 'Recipient' }).fill(friend)
  await page.getByRole('textbox', { name: 'Amount' }).fill('2.5')
  await press(page, 'Next')
  await page.getByText('-2.5 SOL').waitFor()
  await confirm(page)

  // At once: the payment that has just gone in must not be taken off twice.
  await press(page, 'Send')
  await page.getByRole('textbox', { name: 'Recipient' }).fill(friend)
  await page.getByText('Max').click()
  await press(page, 'Next')
  await page.getByText(/^-7\.49998\d+ SOL$/).waitFor()
  await confirm(page)

  await page.getByRole('tab', { name: 'History' }).click()
  await expect.poll(() => page.getByText(/^-(2\.5|7\.5) SOL$/).count()).toBe(2)
  await page.getByText('Pending').first().waitFor({ state: 'detached' })
  await page.getByRole('tab', { name: 'Crypto' }).click()
  await seeBalance(page, '0')
  expect(errors).toEqual([])
  await close()
})
