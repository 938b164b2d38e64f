/*
 * Walks a wallet through creating an address, receiving, sending a fixed amount and sending the
 * maximum, on two scripted chains in light and dark. The chains and the app are made once and
 * shared by the four runs, so the ledgers keep what earlier runs did, while each run opens its own
 * phone and wallet. Numbered pictures are taken along the way, and the run ends by expecting no
 * page errors.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { evmChain } from '../../device-host/chains/evm/evmChain'
import { createBfcChain } from '../support/sui/createBfcChain'
import { createSuiChain } from '../support/sui/createSuiChain'
import { createWallet } from './support/createWallet'
import { openPhone } from './support/openPhone'
import { readCode } from './support/readCode'
import { runApp } from './support/runApp'

const [sui, bfc] = [createSuiChain(), createBfcChain()]
const app = await runApp({ chains: [evmChain(), sui.row, bfc.row], port: 7300, pageDir: '/tmp/h-sui/page' } as any)
const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).last().click()
const hex = `0x${'ab'.repeat(32)}`
/**
 * Both friends are the same 32 bytes, written the way each chain writes addresses: 66 characters
 * for Sui and 71 for Benfen.
 */
const chains = {
  Sui: { friend: hex, pattern: /^0x\w{64}$/, coin: 'SUI', ledger: sui.ledger },
  Benfen: { friend: bfc.network && (await import('@benfen/bfc.js/utils')).hex2BfcAddress(hex), pattern: /^BFC\w{68}$/, coin: 'BFC', ledger: bfc.ledger },
}

test.each([['light', 'Sui'], ['dark', 'Sui'], ['light', 'Benfen'], ['dark', 'Benfen']] as const)('%s %s', async (colorScheme, name) => {
  const { friend, pattern, coin } = chains[name]
  const { page, errors, close } = await openPhone({ url: app.url, colorScheme })
  page.setDefaultTimeout(20_000)
  let n = 0
  // The counter rises with each picture, so names sort in the order of the steps and a repeated
  // word such as home does not overwrite the earlier file.
  const shoot = async (what: string) => {
    await page.waitForTimeout(700)
    await page.screenshot({ path: `/tmp/h-sui/${name}-${colorScheme}-${String(n++).padStart(2, '0')}-${what}.png` })
  }
  try {
  await createWallet(page)
  await press(page, 'Local test chain')
  await page.getByText(name, { exact: true }).click()
  await press(page, 'Create address')
  await shoot('home')
  await press(page, 'Receive')
  await page.getByRole('button', { name: 'Receive from another wallet' }).click()
  await shoot('receive')
  const code = page.getByRole('img', { name: 'QR code' }).locator('..')
  // What the code holds and what is written on the screen must be the same address. If nothing can
  // be read, the comparison fails, as the pattern matches only full addresses.
  const address = (await readCode({ page, code })) ?? ''
  expect(await page.getByText(pattern).first().textContent()).toBe(address)
  await press(page, 'Back')
  await page.waitForTimeout(500)
  // This button may be missing, so failing to press it does not end the run.
  await press(page, 'Back').catch(() => {})
  await page.getByText('10', { exact: true }).first().waitFor()
  await shoot('home')
  await press(page, 'Send')
  await shoot('send0')
  // The coin may need no choosing. The short timeout keeps a missing choice from costing the 20
  // seconds set above.
  await page.getByText(coin, { exact: true }).last().click({ timeout: 2000 }).catch(() => {})
  const recipient = page.getByRole('textbox', { name: 'Recipient' })
  // One character short, which has to be reported before the whole address is filled in.
  await recipient.fill(`${friend.slice(0, -1)}`)
  await page.getByText('Invalid address').waitFor()
  await shoot('bad')
  await recipient.fill(friend)
  await page.getByRole('textbox', { name: 'Amount' }).fill('2')
  await shoot('form')
  await press(page, 'Next')
  await page.getByText(`-2 ${coin}`).waitFor()
  await shoot('confirm')
  await press(page, 'Confirm')
  await page.getByText('Success', { exact: true }).waitFor()
  await shoot('done')
  await press(page, 'Close').catch(() => {})
  await shoot('after')
  await press(page, 'Send')
  await page.getByText(coin, { exact: true }).last().click({ timeout: 2000 }).catch(() => {})
  await recipient.fill(friend)
  await press(page, 'Max')
  await shoot('max')
  await press(page, 'Next')
  // The maximum is not known here, so there is no amount to wait for as there was with the fixed
  // payment.
  await page.waitForTimeout(1500)
  await shoot('confirm-max')
  await press(page, 'Confirm')
  await page.getByText('Success', { exact: true }).waitFor()
  } finally {
  // Taken on failure as well, so the last picture shows where the run stopped.
  await shoot('end')
  console.log(errors)
  }
  expect(errors).toEqual([])
  await close()
})
