/*
 * Follows one ETH position through closing, growing, margin changes, its stop and a liquidation,
 * comparing what the row shows with what the exchange reports. Trades that only prepare a step go
 * through `client`, past the page, while the steps under test are pressed in the page. The parts
 * build on each other: each starts from the size and margin the one before left behind, and prices
 * are moved by selling ether on the chain.
 */
import type { Locator } from 'playwright-core'
import { afterAll, expect, test } from 'vitest'
import { createWallet } from './support/createWallet'
import { openNode } from './support/openNode'
import { openPhone } from './support/openPhone'
import { runApp } from './support/runApp'
import { runChain } from './support/runChain'
import { depositDollars, openTrader, sellEther } from './support/tradePerps'

const chain = await runChain({ blockTime: 1 })
const app = await runApp({ nodeUrl: chain.url, hasExchange: true, hasPerps: true })
const node = openNode(chain.url)
afterAll(() => node.destroy())

/**
 * Splits the row's visible text into lines and returns the one after the name. If the name isn't
 * there, `indexOf` gives -1 and the first line comes back, so a poll sees a wrong value and asks
 * again instead of throwing.
 */
const readFigure = async (row: Locator, name: string) => {
  const lines = (await row.innerText()).split('\n')
  return lines[lines.indexOf(name) + 1]
}

test('a long is closed in two halves, keeps its stop while it grows, and takes and gives back margin', async () => {
  const { page, errors, close } = await openPhone({ url: app.url })
  const phrase = await createWallet(page)
  const { user, info, client } = await openTrader({ page, phrase })
  await depositDollars({ node, user, amount: '5000' })
  const readAccount = () => info.clearinghouseState({ user })
  // The deposit takes a while to be credited, and the orders below need it as margin.
  await expect.poll(async () => (await readAccount()).withdrawable, { timeout: 20_000 }).toBe('5000')
  // Bids 5% above the middle, in whole dollars, so that an immediate order finds offers: 2500
  // gives 2625. What doesn't fill at once is dropped and leaves no open order behind.
  const buy = async (s: string) => {
    const { ETH = '' } = await info.allMids()
    const p = `${Math.round(Number(ETH) * 1.05)}`
    await client.order({ orders: [{ a: 0, b: true, p, s, r: false, t: { limit: { tif: 'Ioc' } } }] })
  }
  // Comes before the first buy, so that the position is isolated and has a margin of its own,
  // which the margin steps further down change.
  await client.updateLeverage({ asset: 0, isCross: false, leverage: 5 })
  await buy('1')

  const press = (name: string) => page.getByRole('button', { name, exact: true }).last().click()
  const row = page.getByRole('listitem', { name: 'ETH' })
  // Waits for the size first, as the expected figures are read from the exchange just once, before
  // the second poll starts. Read earlier, they could belong to the size before, and polling the
  // page would never match them. The comma is taken out so that `2,512.3` can be read as a number.
  const expectSameFigures = async (size: string) => {
    await expect.poll(() => readFigure(row, 'Size')).toBe(`${size} ETH`)
    await expect
      .poll(async () => ({
        margin: await readFigure(row, 'Margin'),
        entry: Number((await readFigure(row, 'Entry price')).replace(',', '')),
        liquidation: Number((await readFigure(row, 'Liquidation price')).replace(',', '')),
      }))
      .toEqual(await readExpected(size))
  }
  // Rounds the exchange's figures the way the row shows them: margin to cents, prices to five
  // significant digits, so 2512.34 becomes 2512.3. It takes the first position, which is enough
  // while ETH is the one coin traded here.
  const readExpected = async (size: string) => {
    const [{ position }] = (await readAccount()).assetPositions
    expect(position.szi).toBe(size)
    return {
      margin: `$${Number(position.marginUsed).toFixed(2)}`,
      entry: Number(Number(position.entryPx).toPrecision(5)),
      liquidation: Number(Number(position.liquidationPx).toPrecision(5)),
    }
  }

  await page.getByText('Perps', { exact: true }).click()
  await press('Accept and continue')
  await expectSameFigures('1')

  // Trading isn't enabled yet, so the first attempt to close leads there. The text about the key
  // is waited for in between, since both buttons have the same name and the second press is meant
  // for the one that comes with it.
  await row.getByRole('button', { name: 'Close' }).click()
  await press('Enable trading')
  await page.getByText('Key valid until').waitFor()
  await press('Enable trading')
  // The comma may part thousands or decimals, so this is a thousand or one. The button `1` offers
  // the second reading.
  await page.getByRole('textbox', { name: 'Amount' }).last().fill('1,000')
  // It can mean two amounts, and is none until one is chosen.
  await page.getByRole('button', { name: '1', exact: true }).waitFor()
  // Half of the 1 ETH held, hence the 0.5 in the button's name.
  await page.getByRole('slider', { name: 'Amount' }).last().fill('50')
  await press('Close 0.5 ETH')
  await expectSameFigures('0.5')

  // The other half goes by a limit order. Without a price it is refused, and the position stays. A
  // sell limit 1% below the middle, 2475 for 2500, can then fill at once.
  await row.getByRole('button', { name: 'Close' }).click()
  await page.getByRole('radio', { name: 'Limit' }).last().click()
  await press('Close 0.5 ETH')
  await page.getByText('Please enter a valid limit price').waitFor()
  const { ETH: mid } = await info.allMids()
  await page
    .getByRole('textbox', { name: 'Price' })
    .last()
    .fill(`${Math.floor(Number(mid) * 0.99)}`)
  await press('Close 0.5 ETH')
  await page.getByText('No open positions').waitFor()
  expect((await readAccount()).assetPositions).toEqual([])

  await buy('0.5')
  await expectSameFigures('0.5')
  await row.getByRole('button', { name: 'TP/SL' }).click()
  // Whole dollars again, from the middle read before: 2500 gives 2450, which the row shows as
  // `--/2,450`. The dashes stand where a take-profit would be.
  const stop = Math.round(Number(mid) * 0.98)
  await page.getByRole('textbox', { name: 'Stop loss' }).last().fill(`${stop}`)
  await press('Confirm')
  await row.getByText(`--/${stop.toLocaleString('en')}`).waitFor()

  // Grows the position to 0.8 after the stop was set. The fill further down shows whether the stop
  // covers the new part too.
  await buy('0.3')
  await expectSameFigures('0.8')
  for (const [way, amount] of [
    ['Add', '150'],
    ['Take out', '100'],
  ]) {
    // Read anew in each round, as the first one has already changed the margin.
    const before = Number((await readAccount()).assetPositions[0].position.marginUsed)
    await row.getByRole('button', { name: 'Adjust margin' }).click()
    await page.getByRole('radio', { name: way }).last().click()
    await page.getByRole('textbox', { name: 'Amount' }).last().fill(amount)
    // The answer gets lost. What may have gone through can't be sent again by another press.
    await page.route('**/exchange', (route) => route.fetch().then(() => route.abort()), { times: 1 })
    await press('Confirm')
    await expect.poll(() => page.getByRole('textbox', { name: 'Amount' }).count()).toBe(0)
    // `route.fetch()` carried the change to the exchange before the page's request was aborted, so
    // the margin has moved exactly once: from 400 to 550, then to 450.
    const after = before + (way === 'Add' ? 150 : -100)
    await expect.poll(() => readFigure(row, 'Margin')).toBe(`$${after.toFixed(2)}`)
    await expectSameFigures('0.8')
  }

  // At 200% zoom, a size that is cut would pass for a smaller one.
  await page.setViewportSize({ width: 195, height: 422 })
  const size = row.getByText('0.8 ETH', { exact: true })
  // `scrollWidth` is larger than `clientWidth` by the pixels that are cut off, so 0 means the
  // whole size can be read.
  await expect.poll(() => size.evaluate((text) => text.scrollWidth - text.clientWidth)).toBe(0)
  await page.setViewportSize({ width: 390, height: 844 })

  await sellEther({ node, amount: '50' })
  await page.getByText('No open positions').waitFor()
  // The newest fill comes first. Its 0.8 shows that the stop closed the 0.3 bought later as well.
  const [fill] = await info.userFills({ user })
  expect(fill).toMatchObject({ sz: '0.8', dir: 'Close Long' })

  await buy('0.5')
  await expectSameFigures('0.5')
  // Both are read before the fall, because the position and its margin are gone afterwards.
  const { marginUsed } = (await readAccount()).assetPositions[0].position
  const before = Number((await readAccount()).marginSummary.accountValue)
  await page.getByRole('tab', { name: 'Market' }).click()
  // So far at once that the margin doesn't cover it.
  await sellEther({ node, amount: '600' })
  await page.getByRole('tab', { name: 'Perps' }).click()
  await page.getByText('No open positions').waitFor()
  // An isolated position can lose about its own margin and no more of the account. A precision of
  // -1 allows a difference below 5 dollars.
  expect(before - Number((await readAccount()).marginSummary.accountValue)).toBeCloseTo(
    Number(marginUsed),
    -1,
  )
  await press('Trades')
  await page.getByText('Liquidated').waitFor()
  // The two answers that got lost.
  expect(errors).toEqual(Array(2).fill('Failed to load resource: net::ERR_FAILED'))
  await close()
})
