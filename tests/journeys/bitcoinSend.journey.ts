/*
 * Follows the coins of a new wallet through two payments on a local Bitcoin chain, with exact
 * amounts at each step. The first payment sets its own fee rate, and the second empties the wallet
 * by spending the first one's change. The amounts of the second follow from the fee of the first,
 * so a change to either the sum or the rate must be carried through to the end.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { evmChain } from '../../device-host/chains/evm/evmChain'
import { tbtcChain } from '../../device-host/chains/tbtc/tbtcChain'
import { createWallet } from './support/createWallet'
import { openPhone } from './support/openPhone'
import { runApp } from './support/runApp'

const app = await runApp({ chains: [evmChain(), tbtcChain({ blockTime: 10 })] })
const friend = 'mipcBbFg9gMiCh81Kj8tqqdgoZub1ZJRfn'

/**
 * Playwright refuses to click when several buttons match, so this works only while a single button
 * has the name.
 */
const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click()

test('a new wallet finds coins on the local Bitcoin chain, sends some at a fee of its own, then all that is left', async () => {
  const { page, errors, close } = await openPhone({ url: app.url })
  await createWallet(page)
  await press(page, 'Local test chain')
  await page.getByText('Local test Bitcoin').click()
  await page.getByText('TBTC').first().waitFor()

  await press(page, 'Send')
  await press(page, 'Balance details')
  await page
    .getByRole('dialog')
    .getByText(/Total\s*1 TBTC/)
    .first()
    .waitFor()
  await press(page, 'OK')
  await page.getByRole('textbox', { name: 'Recipient' }).fill(friend)
  await page.getByRole('textbox', { name: 'Amount' }).fill('0.3')
  await press(page, 'Next')
  await page.getByRole('button', { name: 'Normal' }).click()
  await page.getByRole('radio', { name: 'Custom' }).click()
  // At 1.5 sat/vB, 168 virtual bytes cost 252 sats, or 0.00000252 TBTC. With the 0.3 that is sent,
  // 0.30000252 leaves the wallet.
  await page.getByRole('textbox', { name: 'Fee rate' }).fill('1.5')
  await page.getByText('sat/vB').waitFor()
  // The page beneath has a Confirm button too, so the last one is taken. The dialog must be gone
  // before the next press, which would otherwise find two.
  await page.getByRole('button', { name: 'Confirm', exact: true }).last().click()
  await page.getByRole('dialog').waitFor({ state: 'detached' })
  // 168 virtual bytes.
  await page.getByText('0.30000252 TBTC').waitFor()
  await press(page, 'Confirm')
  await page.getByRole('status').getByText('Pending').waitFor()
  // As it stood in the confirmation.
  await page.getByText('0.00000252 TBTC', { exact: true }).waitFor()
  await press(page, 'Close')

  // Its change can be spent before it is in a block.
  await press(page, 'Send')
  await page.getByRole('textbox', { name: 'Recipient' }).fill(friend)
  await page.getByText('Max').click()
  await press(page, 'Next')
  // The change is 1 − 0.30000252 = 0.69999748 TBTC, and all of it goes. The friend gets
  // 0.69999476, and the 272 sats between the two are the fee.
  await page.getByText('-0.69999476 TBTC').waitFor()
  await page.getByText('0.69999748 TBTC').waitFor()
  await press(page, 'Confirm')
  await page.getByRole('status').getByText('Pending').waitFor()
  await page.getByText('Success').waitFor()
  await press(page, 'Close')
  await page.getByRole('tab', { name: 'History' }).click()
  // The list cuts.
  for (const amount of ['-0.6999 TBTC', '-0.3 TBTC'])
    await page.getByText(amount, { exact: true }).first().waitFor()
  // The locator is looked up again while it waits, so this ends when no entry is pending any more.
  await page.getByText('Pending').first().waitFor({ state: 'detached' })
  expect(errors).toEqual([])
  await close()
})
