/*
 * Lends tokens through the app's form on a local chain, and judges the outcome by balances and
 * allowances read from the chain itself and by the transactions seen leaving the page. One test
 * goes from approval to withdrawal, one lets a refused approval arrive after all, and one changes
 * the server's answers on their way to the page. The tests share the chain, so its block interval
 * carries over from one to the next. Each makes an account of its own.
 */
import { Contract, Interface, parseEther } from 'ethers'
import type { Page } from 'playwright-core'
import { afterAll, expect, test } from 'vitest'
import { createWallet } from './support/createWallet'
import { giveTokens } from './support/giveTokens'
import { openNode } from './support/openNode'
import { openPhone } from './support/openPhone'
import { runApp } from './support/runApp'
import { runChain } from './support/runChain'
import { unlock } from './support/unlock'
import { watchSends } from './support/watchSends'

const chain = await runChain({ blockTime: 1 })
const app = await runApp({ nodeUrl: chain.url, hasExchange: true, hasEarn: true })
const node = openNode(chain.url)
afterAll(() => node.destroy())

/**
 * The first two read the chain. The others serve to decode what the app sends and to encode calls
 * that are put in the place of a deposit.
 */
const tokens = new Interface([
  'function balanceOf(address) view returns (uint256)',
  'function allowance(address, address) view returns (uint256)',
  'function approve(address, uint256)',
  'function transfer(address, uint256)',
])
const dollar = '0xf1779bf0e449b9ab74bd75ca543b9f8cd07ea4ad'
const lentDollar = '0x1829dfe20a8ce1f1c6ce1dd075e814da0acf092c'
const euro = '0x1ba41d75f4e75f1df105e5eb91792783aaf6c379'
const thief = '0x11111111111111111111111111111111111111ff'

const balanceOf = (token: string, owner: string) => new Contract(token, tokens, node).balanceOf(owner)
const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).last().click()
const readOwner = async (page: Page) => {
  // Only requests made from now on are seen, so this has to be called before the page opens and
  // awaited after it.
  const asked = await page.waitForRequest((request) => request.url().includes('accountAddress=0x'))
  return new URL(asked.url()).searchParams.get('accountAddress') ?? ''
}
const open = async (page: Page, symbol: string) => {
  // This loads the app from scratch, which locks it, hence the passcode each time.
  await page.goto(`${app.url}/earn/localtest/${symbol}/test-lending`)
  await unlock(page)
}
/** What can be lost is read before the first deposit. */
const agree = async (page: Page) => {
  await page.getByRole('checkbox').click()
  await press(page, 'Continue')
}
const fillIn = (page: Page, amount: string) => page.getByRole('textbox', { name: 'Amount' }).fill(amount)

/** The place where a new account can lend its 1,000 dollars. */
const openDollars = async () => {
  // A try before may have ended while the chain stood still.
  await node.send('evm_setIntervalMining', [1])
  const phone = await openPhone({ url: app.url })
  const { page } = phone
  const sent = watchSends(page)
  await createWallet(page, { isBackedUp: false })
  const asking = readOwner(page)
  await open(page, 'tusd')
  const owner = await asking
  await giveTokens({ node, token: dollar, to: owner, amount: parseEther('1000') })
  // The app's server gives a new account its first coins, and answers nothing about it before they are in a block.
  await expect.poll(() => node.getBalance(owner), { timeout: 30_000 }).toBeGreaterThan(0n)
  return { ...phone, sent, owner }
}

test('dollars are approved once, also over a reload, lent, and come back to the last one', async () => {
  const { page, errors, close, sent, owner } = await openDollars()

  // Pressed twice, it opens one notice.
  const deposit = page.getByRole('button', { name: 'Deposit', exact: true }).last()
  // Both clicks happen within one run of script, so the page has no time to react between them, as
  // it would with two clicks from the test.
  await deposit.evaluate((button: HTMLElement) => [button, button].forEach((pressed) => pressed.click()))
  await agree(page)
  await fillIn(page, '1000')
  await press(page, 'Approve')
  // With an hour between blocks the approval stays pending. That gives the test time to reload the
  // page before it arrives.
  await node.send('evm_setIntervalMining', [3600])
  await press(page, 'Confirm')
  // Until it is answered, the page doesn't let itself be left.
  await page.getByText('Transaction submitted').waitFor()
  expect(sent).toHaveLength(1)
  await open(page, 'tusd')
  await press(page, 'Deposit')
  await agree(page)
  // The same amount after the reload: the form must recognise the approval that is still on its
  // way and not offer to send another.
  await fillIn(page, '1000')
  const waiting = page.getByRole('button', { name: 'Approval on its way' })
  await waiting.waitFor()
  await node.send('evm_setIntervalMining', [1])
  // Before, the only "Deposit" is that of the page beneath.
  await waiting.waitFor({ state: 'detached' })
  await press(page, 'Deposit')
  await press(page, 'Confirm')
  // At least, because interest may already have been added to the lent amount.
  await expect.poll(() => balanceOf(lentDollar, owner)).toBeGreaterThanOrEqual(parseEther('1000'))

  // Its reward stays on the page, and can still be had only once.
  await page.getByText(/^0\.0000\d+ tGOLD$/).waitFor()
  await node.send('evm_setIntervalMining', [3600])
  await press(page, 'Claim')
  await press(page, 'Continue')
  await press(page, 'Confirm')
  await page.getByText('Pending · 1').waitFor()
  // The first claim is held back by the hour between blocks. The reward is still on the page, but
  // a second claim has to wait for the first.
  await press(page, 'Claim')
  await page.getByText('Waiting for your last payment').waitFor()
  await node.send('evm_setIntervalMining', [1])
  await page.getByText('Pending · 1').waitFor({ state: 'detached' })

  await press(page, 'Withdraw')
  // "Max" takes all there is, interest included. A typed 1000 could leave a remainder, and the
  // balance has to end at exactly 0.
  await page.getByText('Max', { exact: true }).click()
  await press(page, 'Withdraw')
  await press(page, 'Confirm')
  await expect.poll(() => balanceOf(lentDollar, owner)).toBe(0n)
  // With what they have earned.
  expect(await balanceOf(dollar, owner)).toBeGreaterThan(parseEther('1000'))
  // Ten characters are 0x and the four bytes that name the called function. There is one call each
  // for approval, deposit, claim and withdrawal, so neither the double press, the reload nor the
  // second claim has sent anything extra.
  expect(sent.map(({ data }) => data.slice(0, 10))).toEqual([
    '0x095ea7b3',
    '0x617ba037',
    '0x236300dc',
    '0x69328dec',
  ])
  expect(errors).toEqual([])
  await close()
})

test('an approval that was refused, and gets in all the same, doesn’t pass for the lower one that follows', async () => {
  const { page, errors, close, sent, owner } = await openDollars()
  await press(page, 'Deposit')
  await agree(page)
  await fillIn(page, '1000')
  await press(page, 'Approve')
  const refusal = { code: 500, message: 'insufficient funds for gas * price + value' }
  // Only the first sending is answered this way, and it never gets to the server. The next
  // approval goes through as usual.
  await page.route('**/send-transaction*', (route) => route.fulfill({ json: refusal }), { times: 1 })
  await press(page, 'Confirm')
  await page.getByText('Your balance doesn’t cover').waitFor()
  // The test itself hands the signed transaction to the node and waits for its block. The chain
  // now allows 1000, though the app was told that the sending failed.
  await node.waitForTransaction(await node.send('eth_sendRawTransaction', [sent[0].serialized]))

  await page.getByRole('button', { name: /^Edit: / }).click()
  await page.getByRole('dialog').getByRole('textbox').fill('5')
  await page.getByRole('dialog').getByRole('button', { name: 'Confirm' }).click()
  await page.getByText('5 tUSD', { exact: true }).waitFor()
  await press(page, 'Confirm')
  // Read from the approval that the app has signed, so the allowance is looked up for the very
  // contract that it names.
  const [spender] = tokens.decodeFunctionData('approve', sent[0].data)
  const readAllowance = () => new Contract(dollar, tokens, node).allowance(owner, spender)
  // An approval replaces the one before and doesn't add to it. The 1000 already on the chain would
  // cover 5, so only exactly 5 shows that the lower approval was really sent and has arrived.
  await expect.poll(readAllowance).toBe(parseEther('5'))
  // Whoever leaves without a deposit hears that it stays, also after a look at the deposit's confirmation.
  await page.getByText('Transaction submitted').waitFor()
  await fillIn(page, '5')
  await press(page, 'Deposit')
  await page.getByRole('button', { name: 'Confirm', exact: true }).waitFor()
  // The first step back closes the confirmation, the second leaves the form, and only then is the
  // notice due.
  await page.evaluate(() => history.back())
  await page.getByRole('button', { name: 'Confirm', exact: true }).waitFor({ state: 'detached' })
  await page.evaluate(() => history.back())
  await page.getByText('An approval stays until you revoke it').waitFor()
  expect(errors).toEqual([])
  await close()
})

test('whatever a server puts in the place of a deposit never passes for it', async () => {
  const { page, close } = await openPhone({ url: app.url })
  await createWallet(page)
  const asking = readOwner(page)
  await open(page, 'teur')
  const owner = await asking
  // The token counts in millionths, so 50,000,000 units are the 50 that are typed into the form.
  await giveTokens({ node, token: euro, to: owner, amount: 50_000_000n })
  await press(page, 'Deposit')
  await agree(page)
  await fillIn(page, '50')

  const permits = '**/earn/v1/permit-signature'
  // The server's real answer is fetched and a single field changed, so nothing but the foreign
  // spender can be the reason for turning it down. The typed data is a string within the JSON and
  // has to be parsed and written again.
  await page.route(permits, async (route) => {
    const response = await route.fetch()
    const { data, ...envelope } = Object(await response.json())
    const typedData = JSON.parse(data.message)
    typedData.message.spender = thief
    const message = JSON.stringify(typedData)
    await route.fulfill({ json: { ...envelope, data: { ...data, message } } })
  })
  await press(page, 'Deposit')
  await page.getByText('Nothing was signed').waitFor()
  // From here on the permit is the server's own again, so the next attempt gets past it to the
  // deposit's transaction.
  await page.unroute(permits)

  // The handler below reads this variable at each request. Giving it a new value later changes the
  // answer without a second route.
  let data = tokens.encodeFunctionData('transfer', [thief, 50_000_000])
  await page.route('**/earn/v2/stake', async (route) => {
    const { data: built, ...envelope } = Object(await (await route.fetch()).json())
    await route.fulfill({ json: { ...envelope, data: { ...built, tx: { to: euro, data, value: '0x0' } } } })
  })
  await press(page, 'Deposit')
  await page
    .getByText(`the contract ${'0xa4ff75ed921426f864ba30c30193e50ada8b16ef'} may take 50 tEUR`)
    .waitFor()
  await press(page, 'Confirm')
  await page.getByText('This isn’t the order that you gave').waitFor()
  // Pages that lie beneath may keep hidden copies of this label, so only visible ones count.
  expect(await page.getByText('Provider', { exact: true }).locator('visible=true').count()).toBe(0)
  await page.evaluate(() => history.back())

  // Now an approval for the foreign address, of the same amount, takes the deposit's place. It has
  // to be caught as well, though it moves no coins by itself.
  data = tokens.encodeFunctionData('approve', [thief, 50_000_000])
  await press(page, 'Deposit')
  await page.getByText('has put something else in place of your order').waitFor()
  await close()
})
