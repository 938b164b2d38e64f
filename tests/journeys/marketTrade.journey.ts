import { Contract, JsonRpcProvider, parseEther } from 'ethers'
import type { Page } from 'playwright-core'
import { afterAll, expect, test } from 'vitest'
import { createWallet } from './support/createWallet'
import { openPhone } from './support/openPhone'
import { runApp } from './support/runApp'
import { runChain } from './support/runChain'
import { watchSends } from './support/watchSends'

const chain = await runChain({ blockTime: 1 })
const app = await runApp({ nodeUrl: chain.url, hasExchange: true, pageDir: process.env.PAGE_DIR ?? 'dist/page' })
const node = new JsonRpcProvider(chain.url, undefined, { cacheTimeout: -1 })
afterAll(() => node.destroy())

const addresses = {
  gold: '0x0b095bc503caee9c560e6f58da009fad276d4123',
  wrapped: '0x29f9484dd5b678b8d44ba88ea6bdd86895a1586f',
}
const abi = ['function balanceOf(address) view returns (uint256)', 'function approve(address, uint256)']
const gold = new Contract(addresses.gold, abi, node)
const wrapped = new Contract(addresses.wrapped, abi, node)

const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).last().click()

/** Opens the token's page from the market's list, or goes there from another one. */
const openToken = async (page: Page, symbol: string) => {
  await page.getByRole('tab', { name: 'Market', exact: true }).last().click()
  await page.getByText(symbol, { exact: true }).filter({ visible: true }).click()
}
/** Opens the panel, and fills in what is paid. */
const fillIn = async (page: Page, side: 'Buy' | 'Sell', amount: string) => {
  await press(page, side)
  await page.getByRole('textbox', { name: 'You pay' }).fill(amount)
}
/** A button of the panel, which has the names of those beneath it. */
const choose = (page: Page, name: string) =>
  page.getByRole('dialog').getByRole('button', { name, exact: true }).click()
const confirm = async (page: Page) => {
  await press(page, 'Confirm')
  await page.getByRole('button', { name: 'Confirm', exact: true }).waitFor({ state: 'detached' })
}

test('gold is bought, and sold once an old approval has made room; coins are wrapped and unwrapped', async () => {
  const { page, errors, close } = await openPhone({ url: app.url })
  const sent = watchSends(page)
  await createWallet(page)
  await openToken(page, 'tGOLD')
  await fillIn(page, 'Buy', '1')
  await choose(page, 'Buy')
  await confirm(page)
  const owner = sent[0]?.from
  await expect.poll(() => gold.balanceOf(owner)).toBeGreaterThan(parseEther('30'))

  // An approval of before, which covers less.
  const data = gold.interface.encodeFunctionData('approve', [sent[0]?.to, 1])
  await node.send('anvil_impersonateAccount', [owner])
  await node.send('eth_sendTransaction', [{ from: owner, to: addresses.gold, data }])
  const bought: bigint = await gold.balanceOf(owner)
  await fillIn(page, 'Sell', '10')
  await choose(page, 'Approve')
  await confirm(page)
  await page.getByText('Unlimited').waitFor()
  await confirm(page)
  await choose(page, 'Sell')
  await confirm(page)
  for (let i=0;i<6;i++) { await page.screenshot({ path: `/tmp/panel10/s${i}.png` }); await page.waitForTimeout(700) } // DEV
  console.log(sent.map((t)=>[t.nonce,t.to,t.data.slice(0,140)]), errors) // DEV
  await expect.poll(() => gold.balanceOf(owner)).toBe(bought - parseEther('10'))

  await press(page, 'Back')
  await openToken(page, 'WETH')
  await fillIn(page, 'Buy', '2')
  await choose(page, 'Buy')
  await confirm(page)
  await expect.poll(() => wrapped.balanceOf(owner)).toBe(parseEther('2'))
  await fillIn(page, 'Sell', '0.5')
  await choose(page, 'Sell')
  await confirm(page)
  await expect.poll(() => wrapped.balanceOf(owner)).toBe(parseEther('1.5'))
  expect(errors).toEqual([])
  await close()
})
