/*
 * Moves money into and out of the trading account, and checks that each deposit is credited and
 * announced once, even when the host stops in between. Chain, node and state folder are shared by
 * all tests, while the app may be stopped and started anew within one. Each test opens its own
 * phone with a fresh wallet, so its balances start from nothing. Notices are gathered from the
 * page as they appear, and compared with the exchange's own figures.
 */
import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { Contract, parseEther } from 'ethers'
import type { Page } from 'playwright-core'
import { afterAll, expect, test } from 'vitest'
import { places } from '../../device-host/chains/evm/exchange/places'
import { createWallet } from './support/createWallet'
import { openNode } from './support/openNode'
import { closePhones, openPhone } from './support/openPhone'
import { runChain } from './support/runChain'
import { findLastingPort } from './support/findLastingPort'
import { startApp } from './support/startApp'
import { giveDollars, openTrader } from './support/tradePerps'
import { unlock } from './support/unlock'
import { watchSends } from './support/watchSends'

const chain = await runChain({ blockTime: 1 })
const node = openNode(chain.url)
/**
 * The folder belongs to the tests and not to one run of the app, so a host that is started again
 * finds what the former one had noted.
 */
const stateDir = await mkdtemp(join(tmpdir(), 'kelvra-deposits-'))
const options = { nodeUrl: chain.url, hasExchange: true, hasPerps: true, stateDir }
/**
 * The port is kept for the restart: at another one, the page would have another origin, and thus
 * none of its stored wallet.
 */
let app = await startApp({ ...options, port: await findLastingPort() })
// Phones close before the app they talk to, and the folder goes last, when no host uses it any
// more. “app” is read only here, so it is the latest one that is stopped.
afterAll(async () => {
  await closePhones()
  await app.stop()
  node.destroy()
  await rm(stateDir, { recursive: true, force: true })
})

const dollar = new Contract(places.dollar, ['function balanceOf(address) view returns (uint256)'], node)

const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).last().click()

const openForm = (page: Page) => page.getByTestId('perp-trading-form-mobile-deposit-button').click()
const fillIn = (page: Page, name: 'Deposit' | 'Withdraw', amount: string) =>
  page.getByRole('textbox', { name, exact: true }).fill(amount)

/** What the page says of deposits, each notice once. */
const watchNotices = async (page: Page): Promise<string[]> => {
  // The list lives in the test and not in the page, so it carries on over a reload; the function
  // and the script are put into the page again each time it loads.
  const notices: string[] = []
  await page.exposeFunction('tellNotice', (text: string) => notices.push(text))
  await page.addInitScript(`
    new MutationObserver((changes) => {
      for (const { addedNodes } of changes) for (const { textContent } of addedNodes) {
        const [notice] = /[\\d,.]+ tUSD is in your trading account/.exec(textContent) ?? []
        if (notice) tellNotice(notice)
      }
    }).observe(document, { childList: true, subtree: true })
  `)
  return notices
}

/** On the trading page, with test dollars in the wallet. */
const openTrading = async () => {
  const phone = await openPhone({ url: app.url })
  const { page } = phone
  const notices = await watchNotices(page)
  const phrase = await createWallet(page)
  const opening = openTrader({ page, phrase })
  await page.getByRole('tab', { name: 'Perps' }).click()
  const trader = await opening
  await press(page, 'Accept and continue')
  // These dollars go to the wallet's address on the chain. Nothing is in the trading account yet.
  await giveDollars({ node, user: trader.user, amount: '200' })
  return { ...phone, ...trader, phrase, notices }
}

test('dollars and coins come into the trading account, and what is withdrawn comes out less the fee', async () => {
  const { page, errors, close, notices, user, info } = await openTrading()
  await openForm(page)
  await fillIn(page, 'Deposit', '4.99')
  await page.getByText('Deposit at least 5 tUSD').waitFor()
  expect(await page.getByRole('button', { name: 'Deposit', exact: true }).last().isDisabled()).toBe(true)
  await fillIn(page, 'Deposit', '100')
  await press(page, 'Deposit')
  await press(page, 'Confirm')
  await expect.poll(() => notices, { timeout: 20_000 }).toEqual(['100 tUSD is in your trading account'])

  await openForm(page)
  await page.getByRole('button', { name: /^(Local test chain )?tUSD$/ }).click()
  await page.getByRole('dialog').getByText('ETH', { exact: true }).first().click()
  await fillIn(page, 'Deposit', '0.1')
  await press(page, 'Deposit')
  await press(page, 'Confirm')
  // What 0.1 ETH brings in dollars depends on the price, so only the number of notices is checked.
  await expect.poll(() => notices, { timeout: 20_000 }).toHaveLength(2)

  await openForm(page)
  await page.getByRole('radio', { name: 'Withdraw' }).click()
  await fillIn(page, 'Withdraw', '50')
  // The second click of a double one must not withdraw again; the ledger below has room for a
  // single withdrawal.
  await page.getByRole('button', { name: 'Withdraw', exact: true, disabled: false }).last().dblclick()
  // 200 dollars less the 100 deposited, plus 50 withdrawn less the fee of 1, make 149. The deposit
  // in ETH leaves the dollars alone.
  await expect.poll(() => dollar.balanceOf(user), { timeout: 20_000 }).toBe(parseEther('149'))
  const ledger = (await info.userNonFundingLedgerUpdates({ user })).map(({ delta }) => delta)
  expect(ledger).toMatchObject([
    { type: 'deposit', usdc: '100' },
    { type: 'deposit' },
    { type: 'withdraw', usdc: '49', fee: '1.0' },
  ])
  // Who adds up the history gets what is left in the account.
  await press(page, 'Trades')
  await page.getByText('Account', { exact: true }).last().click()
  await expect
    .poll(() => page.getByRole('listitem').filter({ hasText: 'Withdrawal' }).textContent())
    .toMatch(/-\$49\.00Fee \$1\.00$/)
  expect([notices.length, errors]).toEqual([2, []])
  await close()
})

test.each([{ isSpedUp: false }, { isSpedUp: true }])(
  'a deposit is credited once, and told, when the host ended before it was in a block: %o',
  async ({ isSpedUp }) => {
    const { page, close, notices, phrase, user } = await openTrading()
    const sent = watchSends(page)
    await openForm(page)
    await fillIn(page, 'Deposit', '20')
    // Without blocks, the deposit can be submitted but stays pending until the host is gone.
    await node.send('evm_setIntervalMining', [0])
    await press(page, 'Deposit')
    await press(page, 'Confirm')
    await page.getByText('Transaction submitted').waitFor()
    // Speeding up sends a second transaction in place of the first. The host then has to credit
    // the deposit though it gets into a block under another hash.
    if (isSpedUp) {
      await page.getByRole('tab', { name: 'Wallet' }).click()
      await page.getByRole('tab', { name: 'History' }).click()
      await page.getByText('-20 tUSD').first().click()
      await press(page, 'Speed up')
      await page.getByText('New fee').waitFor()
      await press(page, 'Speed up')
      await expect.poll(() => sent.length).toBe(2)
      await page.getByText('New fee').waitFor({ state: 'detached' })
    }
    await app.stop()
    // Blocks start again only while no host runs, so the deposit may be mined with nobody
    // watching. The new host has to find it from its saved state.
    await node.send('evm_setIntervalMining', [1])
    app = await startApp({ ...options, port: app.port })
    // Before, late answers may still bring the former key along. Later on, the page may only listen.
    await page.reload({ waitUntil: 'commit' })
    const opening = openTrader({ page, phrase })
    await unlock(page)
    const { info } = await opening
    await expect.poll(() => notices, { timeout: 30_000 }).toEqual(['20 tUSD is in your trading account'])
    await page.getByRole('tab', { name: 'Perps' }).click()
    // Credited twice, the account would hold 40. The single notice is checked once more, as a
    // second could have come after the first was seen.
    expect((await info.clearinghouseState({ user })).withdrawable).toBe('20')
    expect(notices).toHaveLength(1)
    await close()
  },
)
