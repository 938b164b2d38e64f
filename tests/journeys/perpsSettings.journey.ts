/*
 * Changes leverage, margin mode and order confirmation in the page and checks at the exchange that
 * they hold. The longer part is about taps on "Cancel": rows move up when an order goes, so a tap
 * can land on another order than the one it was aimed at. Orders are placed through `client`, then
 * the test taps at coordinates taken before the rows moved and counts what is left. The waits
 * between taps are part of what is tested, not just slack.
 */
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

test('leverage and margin mode hold at the exchange, and an order goes out at the first press', async () => {
  const { page, errors, close } = await openPhone({ url: app.url })
  const phrase = await createWallet(page)
  const { user, info, client } = await openTrader({ page, phrase })
  const press = (name: string | RegExp) => page.getByRole('button', { name }).last().click()
  // Asks the exchange rather than the page, so a setting that changed only on the screen would
  // fail.
  const readLeverage = async () => (await info.activeAssetData({ user, coin: 'ETH' })).leverage

  await page.getByRole('tab', { name: 'Perps' }).click()
  await press('Accept and continue')
  await depositDollars({ node, user, amount: '100' })
  await press('Enable trading')
  await page.getByRole('dialog').getByRole('button', { name: 'Enable trading' }).click()
  await page.getByText('Enter a size').first().waitFor()

  // The button's name carries the value. The slider goes to 8, one step lower makes 7, and
  // pressing `Leverage: 7x` waits until the page has taken it over. That press also opens the
  // dialog again, which is why it is closed below.
  await press('Leverage: 25x')
  await page.getByRole('slider', { name: 'Leverage' }).fill('8')
  await press('Lower leverage')
  await press('Confirm')
  await press('Leverage: 7x')
  expect(await readLeverage()).toEqual({ type: 'cross', value: 7 })
  await page.getByRole('dialog').getByRole('button', { name: 'Close' }).last().click()
  await press('Margin mode: Cross')
  await page.getByRole('radio', { name: /^Isolated/ }).click()
  await press('Confirm')
  await page.getByRole('button', { name: 'Margin mode: Isolated' }).waitFor()
  // The leverage has to survive the change of mode.
  expect(await readLeverage()).toMatchObject({ type: 'isolated', value: 7 })

  await press('Settings')
  // With this off, the press on Long below sends the order itself, and no dialog is answered in
  // between.
  await page.getByRole('switch', { name: 'Confirm each order' }).click()
  await page.getByRole('dialog').getByRole('button', { name: 'Close' }).last().click()
  await page.getByRole('textbox', { name: 'Size' }).fill('0.02')
  await press(/^Long ?\d/)
  await page.getByRole('listitem', { name: 'ETH' }).getByText('Isolated 7x').waitFor()

  // Taps too many on "Cancel" leave the next order alone.
  const wait = { a: 0, b: true, p: '1000', s: '0.02', r: false, t: { limit: { tif: 'Gtc' as const } } }
  // Priced far below the market, so both stay open. They are alike on purpose: two rows that
  // differ just in their order.
  await client.order({ orders: [wait, wait] })
  await page.getByRole('tab', { name: 'Open orders (2)' }).click()
  const cancels = page.getByRole('button', { name: 'Cancel' })
  const cancel = cancels.first()
  // A trial click scrolls the button into view and waits until it stands still without pressing
  // it, so the coordinates read next are right.
  await cancel.click({ trial: true })
  const { x = 0, y = 0 } = (await cancel.boundingBox()) ?? {}
  // Six taps on one spot, 250 ms apart. The first cancels an order and the other row moves up
  // beneath the rest, which must not touch it.
  for (let tap = 0; tap < 6; tap++) {
    await page.touchscreen.tap(x + 9, y + 9)
    await page.waitForTimeout(250)
  }
  await expect.poll(() => info.frontendOpenOrders({ user })).toHaveLength(1)
  // So do taps that were aimed at the next rows before they moved up.
  const prices = ['1001', '1002', '1003', '1004', '1005', '1006', '1007', '1008']
  await client.order({ orders: prices.map((p) => ({ ...wait, p })) })
  await page.getByRole('tab', { name: 'Open orders (9)' }).waitFor()
  // The wheel acts on what is under the pointer. Going to the top first gives the 500 a known
  // starting point.
  await page.mouse.move(195, 400)
  await page.mouse.wheel(0, -2000)
  await page.waitForTimeout(500)
  await page.mouse.wheel(0, 500)
  // Taps before a pause would go on with those above.
  await page.waitForTimeout(700)
  // All three places are read before the first tap. Read one by one, they would follow the rows as
  // these move up.
  const places = await Promise.all([0, 1, 2].map((row) => cancels.nth(row).boundingBox()))
  for (const place of places) {
    await page.touchscreen.tap(x + 9, (place?.y ?? 0) + 9)
    // On a busy machine it is longer, and half a second would be a pause.
    await page.waitForTimeout(150)
  }
  await page.waitForTimeout(1000)
  // How many of the three taps count is left open, but they were aimed at the upper rows: 1001 to
  // 1005 must all be there still.
  const left = (await info.frontendOpenOrders({ user })).map(({ limitPx }) => limitPx)
  expect(left).toEqual(expect.arrayContaining(prices.slice(0, 5)))
  // And a press that was aimed before another order went by itself.
  const place = await cancels.nth(1).boundingBox()
  // Picks the order with the highest id as the newest. It is cancelled through `client`, so the
  // page learns of it without a tap of its own.
  const newest = Math.max(...(await info.frontendOpenOrders({ user })).map(({ oid }) => oid))
  await client.cancel({ cancels: [{ a: 0, o: newest }] })
  // The list must have moved before the tap below. With 7 orders left this waits for 6, and there
  // must still be 6 a second after the tap.
  await page.getByRole('tab', { name: `Open orders (${left.length - 1})` }).waitFor()
  await page.touchscreen.tap(x + 9, (place?.y ?? 0) + 9)
  await page.waitForTimeout(1000)
  expect(await info.frontendOpenOrders({ user })).toHaveLength(left.length - 1)

  // The exchange would refuse it.
  await press('Margin mode: Isolated')
  await page.getByText('You have an open ETH position.').waitFor()
  expect(errors).toEqual([])
  await close()
})
