/*
 * Trades on a perpetuals exchange through a client of its own, and checks that the wallet's page
 * keeps up with trades it didn't make itself. The client comes from the wallet's phrase, so page
 * and client act for the same account. Money has to be credited before the first order; from then
 * on, orders alternate with looks at the list. In the end the open position is shared, and the
 * downloaded picture is read back.
 */
import { readFile } from 'node:fs/promises'
import { afterAll, expect, it } from 'vitest'
import { createWallet } from './support/createWallet'
import { openNode } from './support/openNode'
import { openPhone } from './support/openPhone'
import { readPicture } from './support/readCode'
import { runApp } from './support/runApp'
import { runChain } from './support/runChain'
import { depositDollars, openTrader } from './support/tradePerps'

const chain = await runChain({ blockTime: 1 })
const app = await runApp({ nodeUrl: chain.url, hasExchange: true, hasPerps: true })
const node = openNode(chain.url)
afterAll(() => node.destroy())

it('lists trades that were made while another tab was in front, and shares a position as a picture', async () => {
  const { page, errors } = await openPhone({ url: app.url })
  const phrase = await createWallet(page)
  const { user, info, client } = await openTrader({ page, phrase })
  await depositDollars({ node, user, amount: '1000' })
  // The deposit is credited some time after it was sent, and orders need it, hence the wait for
  // all 1000.
  await expect
    .poll(async () => (await info.clearinghouseState({ user })).withdrawable, { timeout: 30_000 })
    .toBe('1000')
  const buy = async (...sizes: string[]) => {
    const { ETH: price = '0' } = await info.allMids()
    // The limit lies 5% above the middle price, rounded to a whole number: at 2000 it is 2100. An
    // “Ioc” order fills at once or lapses, so it must reach the sellers' prices.
    const order = { a: 0, b: true, p: String(Math.round(Number(price) * 1.05)), r: false }
    const orders = sizes.map((s) => ({ ...order, s, t: { limit: { tif: 'Ioc' as const } } }))
    await client.order({ orders, grouping: 'na' })
  }
  const openTab = (name: string) => page.getByRole('tab', { name, exact: true }).last().click()
  const trades = page.getByRole('listitem').filter({ hasText: 'Open long' })
  // Opens the list, reads it and closes it with Escape, so that it can be called over and over, as
  // the poll below does. From a text with “Size0.2Fee” in it, it takes “0.2”.
  const readSizes = async () => {
    await page.getByRole('button', { name: 'Trades' }).click()
    await trades.first().waitFor()
    const texts = await trades.allTextContents()
    await page.keyboard.press('Escape')
    return texts.map((text) => /Size(.+)Fee/.exec(text)?.[1])
  }

  await buy('0.1', '0.2')
  await openTab('Perps')
  await page.getByRole('button', { name: 'Accept and continue' }).click()
  // The newest comes first, so the sizes stand in the reverse of the order they were sent in.
  expect(await readSizes()).toEqual(['0.2', '0.1'])
  await openTab('Wallet')
  // These are bought while the wallet's tab is in front. On return, they must join the two already
  // listed, with none missing or doubled.
  await buy('0.3', '0.4')
  await openTab('Perps')
  await expect.poll(readSizes, { timeout: 15_000 }).toEqual(['0.4', '0.3', '0.2', '0.1'])

  await page.getByRole('button', { name: 'Share', exact: true }).click()
  const downloading = page.waitForEvent('download')
  await page.getByRole('button', { name: 'Share picture' }).click()
  const picture = await readFile(await (await downloading).path())
  expect(await readPicture({ page, picture })).toEqual({
    width: 1080,
    height: 1080,
    text: `${new URL(app.url).origin}/perps`,
  })
  expect(errors).toEqual([])
})
