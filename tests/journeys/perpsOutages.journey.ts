/*
 * Stops the app in the middle of an order and starts it again, to see that the page finds out what
 * became of the order. The request reaches the exchange, but its answer is withheld from the page,
 * and the stop-loss goes off while the app is down. `app` is replaced by the restart, while
 * `stateDir` and the port stay the same. A second part locks the wallet and buys once more with
 * the trading that was enabled before.
 */
import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterAll, expect, test } from 'vitest'
import { wait } from '@shared/helpers/timingHelpers'
import { createWallet } from './support/createWallet'
import { leaveFor } from './support/leaveFor'
import { openNode } from './support/openNode'
import { closePhones, openPhone } from './support/openPhone'
import { runChain } from './support/runChain'
import { startApp } from './support/startApp'
import { enableTrading, openTrader, sellEther } from './support/tradePerps'
import { unlock } from './support/unlock'

const chain = await runChain({ blockTime: 1 })
const stateDir = await mkdtemp(join(tmpdir(), 'perps-'))
/**
 * Port 0 has the system pick a free one. The restart passes the port of the first run, since the
 * open page keeps asking the same address.
 */
const start = (port = 0) =>
  startApp({ nodeUrl: chain.url, hasExchange: true, hasPerps: true, stateDir, port })
let app = await start()
const node = openNode(chain.url)
// `app` is read when this runs, so the restarted one is stopped. The directory goes last, after
// the app that was given it.
afterAll(async () => {
  await closePhones()
  await app.stop()
  node.destroy()
  await rm(stateDir, { recursive: true, force: true })
})

test('an order that filled as the host died is told, no trade is missing, and after a lock trading goes on', async () => {
  const { page, close } = await openPhone({ url: app.url })
  const phrase = await createWallet(page)
  const trader = openTrader({ page, phrase })
  await page.getByText('Perps', { exact: true }).click()
  const { user, info } = await trader
  const press = (name: string | RegExp) => page.getByRole('button', { name }).last().click()
  const fillIn = (name: string, text: string) => page.getByRole('textbox', { name }).fill(text)
  const tab = (name: string) => page.getByRole('tab', { name }).click()
  await enableTrading({ page, node, user, amount: '1000' })
  // Collects the action types posted from here on, so those of enabling trading aren't among them.
  const sent: string[] = []
  page.on('request', (request) => {
    if (request.url().endsWith('/exchange')) sent.push(request.postDataJSON().action.type)
  })
  const buy = async () => {
    await fillIn('Size', '0.1')
    await press(/^Long ?\d/)
    await page.getByRole('dialog').getByRole('button', { name: 'Long' }).click()
  }

  // The order matters: `route.fetch()` returns once the order was answered, then the app stops,
  // and then the page's request fails. `times: 1` lets later orders pass.
  await page.route(
    '**/exchange',
    async (route) => {
      await route.fetch()
      await app.stop()
      await route.abort()
    },
    { times: 1 },
  )
  await page.getByRole('checkbox', { name: 'TP/SL' }).click()
  const { ETH } = await info.allMids()
  // Two percent below the middle, in whole dollars: 2501 gives 2450.98, filled in as 2451.
  await fillIn('Stop loss', (Number(ETH) * 0.98).toFixed())
  await buy()
  await page.getByText('Offline').first().waitFor()
  // Pushes the price below the stop while the page is offline, so the position is opened and
  // closed before the page can hear of either.
  await sellEther({ node, amount: '60' })
  // By then the exchange's own client would have given up.
  await wait(5000)
  app = await start(app.port)
  await page.getByText('Order placed').waitFor()
  // One entry shows that the lost answer didn't make the page send the order again.
  expect(sent).toEqual(['order'])
  await page.getByText('Offline').first().waitFor({ state: 'detached' })
  await page.getByText('No open positions').waitFor()
  await press('Trades')
  await page.getByText('Close long').waitFor()
  expect(await page.getByText('Open long').count()).toBe(1)
  await page.goBack()

  await page.getByRole('checkbox', { name: 'TP/SL' }).click()
  await buy()
  await page.getByRole('listitem', { name: 'ETH' }).getByText('0.1 ETH').waitFor()
  await tab('Wallet')
  // Emptied in place, because the request listener goes on pushing into this same array.
  sent.length = 0
  await leaveFor(page, 5)
  await page.getByRole('heading', { name: 'Enter your passcode' }).waitFor()
  await page.clock.resume()
  await unlock(page)
  await tab('Perps')
  await buy()
  await page.getByRole('listitem', { name: 'ETH' }).getByText('0.2 ETH').waitFor()
  // As a set, this leaves open how many requests went out, but anything besides an order, such as
  // enabling trading again, would fail it.
  expect(new Set(sent)).toEqual(new Set(['order']))
  await close()
})
