/*
 * Takes a user from a first deposit to a filled long with take-profit and stop-loss, and then to a
 * limit order that a second trader fills. What the page says before an order, such as fee, worst
 * price and liquidation price, is kept and compared with what the exchange reports afterwards.
 * Later counts rest on earlier steps: the two stops of the first order are still open when the
 * limit order is counted.
 */
import { HDNodeWallet, parseEther, toQuantity } from 'ethers'
import { afterAll, expect, test } from 'vitest'
import { createWallet } from './support/createWallet'
import { openNode } from './support/openNode'
import { openPhone } from './support/openPhone'
import { runApp } from './support/runApp'
import { runChain } from './support/runChain'
import { depositDollars, openTrader } from './support/tradePerps'

const chain = await runChain({ blockTime: 1 })
const app = await runApp({ nodeUrl: chain.url, hasExchange: true, hasPerps: true })
const node = openNode(chain.url)
afterAll(() => node.destroy())

test('dollars arrive, trading is enabled, a long fills with its stops, and an order waits for another user', async () => {
  const { page, errors, close } = await openPhone({ url: app.url })
  const phrase = await createWallet(page)
  const { user, info, token } = await openTrader({ page, phrase })
  const press = (name: string | RegExp) => page.getByRole('button', { name }).last().click()
  const fillIn = (name: string, text: string) => page.getByRole('textbox', { name }).fill(text)
  const dialog = page.getByRole('dialog')
  /** What stands beside a name in the confirmation. */
  const readTerm = async (name: string) => {
    // A missing name gives index -1 and so the first line, which then fails the comparison.
    const lines = (await dialog.innerText()).split('\n')
    return lines[lines.indexOf(name) + 1]
  }
  const expectAvailable = async () => {
    // Takes the smaller of the amounts given and cuts it as text, because `toFixed` could round
    // up: 92.349 becomes `$92.34`, 92.3 becomes `$92.30`, and a whole 92 becomes `$92.00`.
    const { availableToTrade } = await info.activeAssetData({ user, coin: 'ETH' })
    const [dollars, cents = ''] = String(Math.min(...availableToTrade.map(Number))).split('.')
    // No more is shown than there is.
    const available = `$${dollars}.${cents.slice(0, 2).padEnd(2, '0')}`
    await page.getByText(available, { exact: true }).first().waitFor()
  }

  await page.getByText('Perps', { exact: true }).click()
  await press('Accept and continue')
  await page.getByRole('button', { name: 'Deposit' }).first().waitFor()
  await depositDollars({ node, user, amount: '100' })
  await press('Enable trading')
  await dialog.getByText('0.04% of each order').waitFor()
  await press('Enable trading')
  await page.getByText('Enter a size').first().waitFor()
  // Enabling must leave a single agent at the exchange.
  expect(await info.extraAgents({ user })).toHaveLength(1)
  await expectAvailable()

  await fillIn('Size', '0.1')
  // Whoever took the wrong side, and at once the other one, meets the button that confirms the first.
  await page.setViewportSize({ width: 375, height: 667 })
  const sides = page.getByRole('button', { name: /^(Long|Short) ?\d/ })
  // Scrolls the buttons into view without pressing, so that the places read next are the ones
  // tapped.
  await sides.first().click({ trial: true })
  // Both places are read before the first tap, since the dialog it opens may cover the second
  // button.
  for (const place of await Promise.all([0, 1].map((side) => sides.nth(side).boundingBox()))) {
    await page.touchscreen.tap((place?.x ?? 0) + 50, (place?.y ?? 0) + 25)
    await page.waitForTimeout(300)
  }
  // The dialog must still be there and be the one for Long. A trial click checks that without
  // confirming, so there can be no fill yet.
  await dialog.getByRole('button', { name: 'Long' }).click({ trial: true })
  expect(await info.userFills({ user })).toEqual([])
  await page.keyboard.press('Escape')
  await dialog.waitFor({ state: 'detached' })
  await page.setViewportSize({ width: 390, height: 844 })

  await page.getByRole('checkbox', { name: 'TP/SL' }).click()
  // For a long, the take-profit belongs above the market and the stop below it. 2000 is refused,
  // and the same form goes through once it says 3000.
  await fillIn('Take profit', '2000')
  await fillIn('Stop loss', '2100')
  await press(/^Long ?\d/)
  await page.getByText('the take-profit price must be above').waitFor()
  await fillIn('Take profit', '3000')
  await press(/^Long ?\d/)
  // Read while the dialog is open, as they can't be had after confirming. Dollar signs and commas
  // go, so `$2,625.5` becomes 2625.5.
  const [worst, liquidation] = [await readTerm('Worst price'), await readTerm('Liquidation price')].map(
    (text) => Number(text.replace(/[$,]/g, '')),
  )
  expect([await readTerm('Take profit'), await readTerm('Stop loss')]).toEqual(['$3,000', '$2,100'])
  const fee = await readTerm('Fee')
  // The second click must not place a second order, which the empty `others` below confirms.
  await dialog.getByRole('button', { name: 'Long' }).dblclick()
  await page.getByText('Order placed').waitFor()

  const [fill, ...others] = await info.userFills({ user })
  expect([fill, others]).toMatchObject([{ sz: '0.1', dir: 'Open Long' }, []])
  // 0.1 ETH at 2500 is worth 250 dollars, and 0.085% of that is shown as `$0.21`.
  expect(fee).toBe(`$${Number(fill.fee).toFixed(2)} (0.085%)`)
  expect(Number(fill.px)).toBeLessThan(worst)
  const stops = await info.frontendOpenOrders({ user })
  // `toSorted` compares the pairs as text, which is the same as by number while both prices have
  // four digits.
  expect(stops.map(({ triggerPx, reduceOnly }) => [Number(triggerPx), reduceOnly]).toSorted()).toEqual([
    [2100, true],
    [3000, true],
  ])
  const { assetPositions } = await info.clearinghouseState({ user })
  // The fee has come off the margin, and the best offer is a little above the middle.
  const paid = (Number(fill.fee) + 0.1 * 2) / 0.1
  // With a fee of 0.21 on 0.1 ETH, the two figures may be (0.21 + 0.2) / 0.1 = 4.1 dollars apart.
  expect(Math.abs(Number(assetPositions[0].position.liquidationPx) - liquidation)).toBeLessThan(paid)
  await page.getByRole('listitem', { name: 'ETH' }).getByText('0.1 ETH').waitFor()
  await expectAvailable()

  // Unticked, so that the limit order below brings no stops of its own.
  await page.getByRole('checkbox', { name: 'TP/SL' }).click()
  // A stop that came with the order would still close all of it beside another one: first it has to go.
  await page.getByRole('listitem', { name: 'ETH' }).getByRole('button', { name: 'TP/SL' }).click()
  await page.getByText('2,100', { exact: true }).last().waitFor()
  expect(await page.getByRole('textbox', { name: 'Stop loss' }).count()).toBe(0)
  await page.goBack()

  await press(/^Order type/)
  await page.getByRole('radio', { name: 'Limit' }).click()
  await press('Mid')
  await fillIn('Size', '0.05')
  // Kept because the other trader has to sell at this very price to meet the waiting order.
  const price = await page.getByRole('textbox', { name: 'Price' }).inputValue()
  await press(/^Long ?\d/)
  await dialog.getByRole('button', { name: 'Long' }).click()
  // The two stops and the limit order, which waits because nobody sells at the middle yet.
  await expect.poll(async () => (await info.frontendOpenOrders({ user })).length).toBe(3)
  await page
    .getByRole('tab', { name: /^Open orders/ })
    .getByText('(3)')
    .waitFor()

  const stranger = HDNodeWallet.createRandom().mnemonic?.phrase ?? ''
  const other = await openTrader({ page, phrase: stranger.split(' '), token })
  // A fresh address has no ether, and the deposit needs some for gas.
  await node.send('anvil_setBalance', [other.user, toQuantity(parseEther('1'))])
  await depositDollars({ node, user: other.user, amount: '100' })
  const sell = { a: 0, b: false, p: price, s: '0.05', r: false, t: { limit: { tif: 'Ioc' as const } } }
  // Repeats the order until the exchange takes it, as the deposit has to be credited first. A
  // refusal that throws becomes an empty status, so the poll goes on. It ends at the first `ok`,
  // so the sale happens once.
  await expect
    .poll(
      () =>
        other.client.order({ orders: [sell] }).then(
          ({ status }) => status,
          () => '',
        ),
      { timeout: 20_000 },
    )
    .toBe('ok')
  await page.getByRole('listitem', { name: 'ETH' }).getByText('0.15 ETH').waitFor()
  // The newest fill comes first. `crossed: false` says that the user's order was the one waiting
  // and the stranger's came to meet it.
  expect((await info.userFills({ user }))[0]).toMatchObject({ px: price, sz: '0.05', crossed: false })
  await expectAvailable()
  expect(errors).toEqual([])
  await close()
})
