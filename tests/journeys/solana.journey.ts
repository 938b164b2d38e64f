import type { Page } from 'playwright-core'
import { afterAll, expect, test } from 'vitest'
import { createSolanaToken } from '@background/testing/createSolanaToken'
import { evmChain } from '../../device-host/chains/evm/evmChain'
import { solChain } from '../../device-host/chains/sol/solChain'
import { startSolana } from '../support/startSolana'
import { createWallet, createWalletByHand } from './support/createWallet'
import { openPhone } from './support/openPhone'
import { runApp } from './support/runApp'

const chain = await startSolana()
afterAll(chain.stop)
// The chain outlives the app, which would stop it, too.
const row = { ...solChain(), start: async () => ({ ...chain, stop: async () => undefined }) }
const app = await runApp({ chains: [evmChain(), row] })
const friend = 'HAgk14JpMQLgt6rVgv7cBQFJWFto5Dqxi472uT3DKpqk'

/** Pages beneath and those that slide away have the same buttons. */
const press = (page: Page, name: string) =>
  page.getByRole('button', { name, exact: true }).filter({ visible: true }).last().click()

/** Pages beneath may have the same figure. */
const seeBalance = (page: Page, balance: string) =>
  page.getByText(balance, { exact: true }).filter({ visible: true }).first().waitFor()

const changeNetwork = async (page: Page, { from, to }: { from: string; to: string }) => {
  await press(page, from)
  await page.getByText(to).last().click()
}
const [testChain, solana] = ['Local test chain', 'Local test Solana']

/** From the home tab up to the confirmation. Missing token: the only one there is. Missing amount: all. */
const prepareSend = async (page: Page, { token, amount }: { token?: string; amount?: string }) => {
  await press(page, 'Send')
  // The home page beneath has such rows, too.
  const tokens = page.getByRole('group', { name: 'Select token' })
  if (token) await tokens.getByRole('button', { name: new RegExp(`^${token}`) }).click()
  await page.getByRole('textbox', { name: 'Recipient' }).fill(friend)
  if (amount) await page.getByRole('textbox', { name: 'Amount' }).fill(amount)
  else await page.getByText('Max').click()
  await press(page, 'Next')
}

/** Up to the page that shows what became of it, and back. */
const confirm = async (page: Page) => {
  await press(page, 'Confirm')
  await page.getByText('Success').waitFor()
  await press(page, 'Close')
}

test('a new wallet finds coins on the local Solana chain, sends some, a token, then all that is left', async () => {
  const { page, errors, close } = await openPhone({ url: app.url })
  await createWallet(page)
  await changeNetwork(page, { from: testChain, to: solana })
  await seeBalance(page, '10')
  await press(page, 'Receive')
  await page.getByText('Receive from another wallet').click()
  const holder = (await page.getByText(/^[1-9A-HJ-NP-Za-km-z]{32,44}$/).textContent()) ?? ''
  const { token } = await createSolanaToken({ chain, holder, amount: 5_000_000n })
  await press(page, 'Back')
  await press(page, 'Close')
  // At once, and not when the list is next brought up to date.
  await changeNetwork(page, { from: solana, to: testChain })
  await changeNetwork(page, { from: testChain, to: solana })
  // Before, there is nothing to choose from.
  await seeBalance(page, '5')

  await prepareSend(page, { token: 'SOL', amount: '2.5' })
  await page.getByText('-2.5 SOL').waitFor()
  await confirm(page)

  // The friend has no account for it yet, so the sender pays what one has to hold.
  await prepareSend(page, { token, amount: '1.5' })
  await page.getByText(`-1.5 ${token.slice(0, 6)}…${token.slice(-4)}`).waitFor()
  await page.getByText('Account rent').waitFor()
  await page.getByText('0.00148844 SOL').waitFor()
  await confirm(page)
  const [paid] = await chain.readTokens({ contracts: [token], account: { address: friend } })
  expect(paid?.balanceParsed).toBe('1.5')

  // At once: the payment that has just gone in must not be taken off twice.
  await prepareSend(page, { token: 'SOL' })
  await page.getByText(/^-7\.4984\d+ SOL$/).waitFor()
  await confirm(page)

  await page.getByRole('tab', { name: 'History' }).click()
  await expect.poll(() => page.getByText(/^-(2\.5|7\.498\d*) SOL$/).count()).toBe(2)
  await page.getByText('Pending').first().waitFor({ state: 'detached' })
  await page.getByRole('tab', { name: 'Crypto' }).click()
  await seeBalance(page, '0')
  expect(errors).toEqual([])
  await close()
})

test('of two equal payments that got stuck one after the other, only one goes out unasked', async () => {
  const { page, errors, close } = await openPhone({ url: app.url })
  await createWalletByHand(page)
  await changeNetwork(page, { from: testChain, to: solana })
  await seeBalance(page, '10')
  let sendCount = 0
  page.on('request', (request) => (sendCount += Number(request.url().includes('/send-transaction'))))
  let goOn = () => {}
  const isOnline = new Promise<void>((resolve) => (goOn = resolve))
  await page.route('**/pre-send-transaction', (route) => isOnline.then(() => route.continue()))
  const getStuck = async () => {
    const asking = page.waitForRequest(/pre-send-transaction/)
    await press(page, 'Confirm')
    await asking
  }

  await prepareSend(page, { amount: '1' })
  await getStuck()
  await press(page, 'Back')
  await press(page, 'Next')
  await getStuck()
  goOn()
  await page.getByRole('dialog', { name: 'Send this once more?' }).waitFor()
  await press(page, 'Cancel')
  // The second one has ended, and could be confirmed anew.
  await page.getByRole('button', { name: 'Confirm', exact: true, disabled: false }).waitFor()
  await expect.poll(() => sendCount).toBe(1)
  expect(errors).toEqual([])
  await close()
})
