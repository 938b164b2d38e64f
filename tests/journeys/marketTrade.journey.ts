/*
 * Buys and sells tokens from their pages and checks the outcome on the chain itself, not only on
 * the screen. The app and the test talk to the same local node: the phone sends the trades, while
 * the test reads balances, sets an old approval and slows down the blocks. watchSends collects
 * what each phone sends, which tells the owner's address, the router's, and whether an order that
 * was given up was sent after all. The second test holds back the market's answers to see that
 * none lands on the wrong page.
 */
import { Contract, parseEther } from 'ethers'
import type { Page } from 'playwright-core'
import { afterAll, expect, test } from 'vitest'
import { wait } from '@shared/helpers/timingHelpers'
import { createWallet } from './support/createWallet'
import { openNode } from './support/openNode'
import { openPhone } from './support/openPhone'
import { runApp } from './support/runApp'
import { runChain } from './support/runChain'
import { watchSends } from './support/watchSends'

const chain = await runChain({ blockTime: 1 })
const app = await runApp({ nodeUrl: chain.url, hasExchange: true })
const node = openNode(chain.url)
afterAll(() => node.destroy())

/**
 * Connected to the node without a signer, so it can only read. approve is listed to encode its
 * call, which is sent by other means.
 */
const createToken = (address: string) =>
  new Contract(
    address,
    [
      'function balanceOf(address) view returns (uint256)',
      'function allowance(address, address) view returns (uint256)',
      'function approve(address, uint256)',
    ],
    node,
  )
const goldAddress = '0x0b095bc503caee9c560e6f58da009fad276d4123'
const gold = createToken(goldAddress)
const wrapped = createToken('0x29f9484dd5b678b8d44ba88ea6bdd86895a1586f')

const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).last().click()
const openMarket = (page: Page) => page.getByRole('tab', { name: 'Market', exact: true }).last().click()
const openToken = (page: Page, symbol: string) =>
  page.getByText(symbol, { exact: true }).filter({ visible: true }).click()

/** Opens the panel over the token's page. */
const order = async (page: Page, side: 'Buy' | 'Sell', amount: string, next: string = side) => {
  await press(page, side)
  await page.getByRole('textbox', { name: 'You pay' }).fill(amount)
  // The page below has a button of the same name, so the one in the dialog is meant. It reads
  // "Approve" instead of the side where an approval has to come first.
  await page.getByRole('dialog').getByRole('button', { name: next, exact: true }).click()
}
const trade = async (...args: Parameters<typeof order>) => {
  await order(...args)
  await confirm(args[0])
}
const confirm = async (page: Page) => {
  // Confirm may be shown before it can be pressed, so only an enabled one will do. Once the footer
  // is gone, a following confirm can't hit the same button again.
  await page.getByRole('button', { name: 'Confirm', exact: true, disabled: false }).click()
  await page.getByTestId('page-footer-confirm').waitFor({ state: 'detached' })
}
/** High enough for all that is confirmed. */
const openHighPhone = () => openPhone({ url: app.url, viewport: { width: 390, height: 1000 } })

test('gold is bought, and sold once an old approval has made room; coins are wrapped and unwrapped', async () => {
  // A try before may have ended while the chain stood still.
  await node.send('evm_setIntervalMining', [1])
  const { page, errors, close } = await openHighPhone()
  // Must watch before the first trade, as the owner and the router are read from it.
  const sent = watchSends(page)
  const sale = { content: 'Can be sold again', value: 'No', riskType: 'risk' }
  // Every check of tokens is answered with one risk for gold, which the panel must show before a
  // purchase.
  await page.route('**/token/security/batch', (route) =>
    route.fulfill({ json: { code: 0, message: '', data: { [goldAddress]: { sale } } } }),
  )
  await createWallet(page)
  await openMarket(page)
  await openToken(page, 'tGOLD')
  await press(page, 'Buy')
  const warning = page.getByText('Checks warn about this token: Can be sold again: No.')
  await warning.waitFor()
  await page.keyboard.press('Escape')
  await trade(page, 'Buy', '1')
  const [{ from: owner, to: router }] = sent
  // The trade counts only when its block is mined, so the balance is asked for repeatedly.
  await expect.poll(() => gold.balanceOf(owner)).toBeGreaterThan(parseEther('30'))
  const bought: bigint = await gold.balanceOf(owner)

  // An approval of before, which covers less than will be sold.
  const data = gold.interface.encodeFunctionData('approve', [router, 1])
  // The node sends in the owner's name without the key, and so past the app. The approval covers 1
  // of the smallest units, while a sale of 10 needs 10 times 10^18.
  await node.send('anvil_impersonateAccount', [owner])
  const approval = await node.send('eth_sendTransaction', [{ from: owner, to: goldAddress, data }])
  await node.waitForTransaction(approval)
  await trade(page, 'Sell', '10', 'Approve')
  // Replacing the old approval takes two confirmations, one within trade and one here. Only then
  // is Sell offered.
  await confirm(page)
  const sell = page.getByRole('dialog').getByRole('button', { name: 'Sell', exact: true })
  await sell.waitFor()
  // The approval alone has sold nothing.
  const steps = page.getByRole('dialog').getByRole('listitem')
  expect(await steps.allTextContents()).toEqual(['Approve tGOLD', 'Sell'])
  const amount = page.getByRole('textbox', { name: 'You pay' })
  // With no amount, the list of steps goes away. The same 10 then leads straight to Sell, as it is
  // approved already.
  await amount.fill('0')
  await steps.first().waitFor({ state: 'detached' })
  await amount.fill('10')
  // With an hour between blocks the sale stays pending, which gives time to look at the panel in
  // this state.
  await node.send('evm_setIntervalMining', [3600])
  await sell.click()
  await confirm(page)
  // It uses up what was approved. Another sale would fail, and cost its fee.
  await press(page, 'Sell')
  await page.getByRole('textbox', { name: 'You pay' }).fill('5')
  await page.getByRole('button', { name: 'Waiting for your last payment' }).waitFor()
  // The warning belongs to buying; whoever sells isn't shown it.
  expect(await warning.count()).toBe(0)
  await page.keyboard.press('Escape')
  await node.send('evm_setIntervalMining', [1])
  // Exactly 10 less than before: the 5 that were typed in meanwhile were not sold.
  await expect.poll(() => gold.balanceOf(owner)).toBe(bought - parseEther('10'))
  // The approval was for no more than the sale, so nothing of it is left.
  expect(await gold.allowance(owner, router)).toBe(0n)

  await press(page, 'Back')
  await openToken(page, 'WETH')
  // Wrapping is one to one, so the balances are exact: 2, and 1.5 after half a coin is unwrapped.
  // Neither way asks for an approval.
  await trade(page, 'Buy', '2')
  await expect.poll(() => wrapped.balanceOf(owner)).toBe(parseEther('2'))
  await trade(page, 'Sell', '0.5')
  await expect.poll(() => wrapped.balanceOf(owner)).toBe(parseEther('1.5'))
  expect(errors).toEqual([])
  await close()
})

test('however late the answers come, a page shows the price of its own token, and buys no other', async () => {
  const { page, errors, close } = await openHighPhone()
  const sent = watchSends(page)
  await createWallet(page)
  await openMarket(page)
  const price = (text: RegExp) => page.getByText(text).filter({ visible: true }).first()
  // Matches $70.00 to $89.99, which the dollar's price can't be mistaken for.
  const goldPrice = price(/^\$[78]\d\.\d\d$/)
  // The list must have its prices before the answers are slowed down.
  await goldPrice.waitFor()
  await page.route(/\/(market|swap)\//, async (route) => {
    await wait(5000)
    await route.continue()
  })

  // Gold's page is left within the five seconds, so its answers are still on their way when the
  // dollar's page opens.
  await openToken(page, 'tGOLD')
  await press(page, 'Back')
  await openToken(page, 'tUSD')
  // The list, in which both stand.
  await page.getByText('tGOLD').filter({ visible: true }).first().waitFor({ state: 'detached' })
  // Whichever price is seen first decides. Gold's would mean that a late answer was shown on the
  // page of another token.
  const first = await Promise.race([
    goldPrice.waitFor().then(() => 'gold'),
    price(/^\$(1\.0|0\.9)\d$/)
      .waitFor()
      .then(() => 'dollar'),
  ])
  expect(first).toBe('dollar')

  await press(page, 'Back')
  await openToken(page, 'tGOLD')
  // Who has thought better of it is asked nothing, whatever they do by then.
  await order(page, 'Buy', '50')
  await page.keyboard.press('Escape')
  await trade(page, 'Buy', '1')
  await expect.poll(() => gold.balanceOf(sent[0]?.from)).toBeGreaterThan(parseEther('30'))
  // Only the order for 1 was sent. The one for 50, closed before its answers came, must leave no
  // trace.
  expect(sent.map(({ value }) => value)).toEqual([parseEther('1')])
  expect(errors).toEqual([])
  await close()
})
