/*
 * Checks that a payment or an approval leaves the wallet once for each time it was really meant,
 * whatever goes wrong between the press and the block. The tests share one chain, app and set of
 * sites, and switch the chain's mining off and on to keep transactions waiting. As that setting
 * outlasts a test, each one sets it first. What the page sends is counted apart from what it
 * shows, so a payment that went out unseen would be noticed.
 */
import erc20 from '@openzeppelin/contracts/build/contracts/ERC20PresetMinterPauser.json'
import { ContractFactory, formatEther, JsonRpcProvider, MaxUint256, parseEther } from 'ethers'
import type { Page, Route } from 'playwright-core'
import { expect, test } from 'vitest'
import { askFromSite } from './support/askFromSite'
import { createWallet } from './support/createWallet'
import { fillInSend, friend } from './support/fillInSend'
import { leaveFor } from './support/leaveFor'
import { openInBrowser } from './support/openInBrowser'
import { openNode } from './support/openNode'
import { openPhone } from './support/openPhone'
import { runApp } from './support/runApp'
import { runChain } from './support/runChain'
import { runWebSites } from './support/runWebSites'
import { unlock } from './support/unlock'
import { watchSends } from './support/watchSends'

const chain = await runChain({ blockTime: 1 })
const app = await runApp({ nodeUrl: chain.url })
const sites = await runWebSites()

const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).last().click()

/** Without an interval, whatever is sent waits. */
const setBlockTime = async (seconds: number) => {
  const provider = new JsonRpcProvider(chain.url)
  await provider.send('evm_setIntervalMining', [seconds])
  provider.destroy()
}

const openForm = async (page: Page, amount: string) => {
  await page.getByRole('button', { name: 'Send', exact: true }).click()
  await page.getByRole('textbox', { name: 'Recipient' }).fill(friend)
  await page.getByRole('textbox', { name: 'Amount' }).fill(amount)
}

test('what waits is spent already, and paying the same once more is asked about', async () => {
  // A second try would wait for ever for its coins.
  await setBlockTime(1)
  const { page, errors, close } = await openPhone({ url: app.url })
  const sent = watchSends(page)
  await createWallet(page)
  await fillInSend(page, { amount: '60' })
  // Blocks stop only now, after the wallet is set up and the form filled in, so that this payment
  // is the one that stays pending.
  await setBlockTime(0)
  await press(page, 'Next')
  await press(page, 'Confirm')
  await page.getByRole('status').getByText('Pending').waitFor()
  await press(page, 'Close')

  await openForm(page, '60')
  // With its fee, which a new chain's first blocks make dear.
  await page.getByText(/^Payments on their way are already taken off: 60(\.000\d)? ETH$/).waitFor()
  await page.getByText('Not enough ETH').waitFor()
  // Of 100 ETH, 60 and their fee are on their way. “Max” must offer what is left less its own fee,
  // hence 39.99 and some digits.
  await page.getByText('Max').click()
  await press(page, 'Next')
  await page.getByText(/^.39\.99\d+ ETH$/).waitFor()
  await press(page, 'Back')

  await page.getByRole('textbox', { name: 'Amount' }).fill('0.1')
  await press(page, 'Next')
  await press(page, 'Confirm')
  await page.getByRole('status').getByText('Pending').waitFor()
  await press(page, 'Close')
  await openForm(page, '0.1')
  await press(page, 'Next')
  await press(page, 'Confirm')
  await page.getByText('You’ve already sent 0.1 ETH to this address, and that payment is still').waitFor()
  await press(page, 'Cancel')
  const question = page.getByRole('dialog', { name: 'Send this once more?' })
  await question.waitFor({ state: 'detached' })

  // Over the page of the next payment, the question would pass for that one's.
  const confirm = page.getByRole('button', { name: 'Confirm', exact: true })
  // Lets the check that follows Confirm go on only when the button is gone, which is once the user
  // has gone back. Its answer thus comes too late for the page that asked.
  const holdUp = async (route: Route) => {
    await confirm.waitFor({ state: 'detached' })
    await route.continue()
  }
  await page.route('**/pre-send-transaction', holdUp, { times: 1 })
  // Listening has to start before the press, or the request could slip by unheard.
  const checking = page.waitForRequest('**/pre-send-transaction')
  await confirm.click()
  await checking
  await press(page, 'Back')
  await page.getByText('A payment wasn’t sent').waitFor()
  // Two were sent so far, the 60 and the first 0.1. The late answer must neither raise the
  // question here nor send a third.
  expect([await question.count(), sent.length]).toEqual([0, 2])
  await press(page, 'Next')
  await confirm.click()
  await press(page, 'Send again')
  await page.getByRole('status').getByText('Pending').waitFor()
  // Nonces that follow one another show that the repeated payment is a transaction of its own, and
  // does not replace the one that waits.
  expect(sent.map(({ nonce, value }) => [nonce, formatEther(value)])).toEqual([
    [0, '60.0'],
    [1, '0.1'],
    [2, '0.1'],
  ])
  expect(errors).toEqual([])
  await close()
})

test('taps too many on the way to a payment don’t pay it', async () => {
  // The test before leaves the chain without an interval; payments here have to get into blocks
  // again.
  await setBlockTime(1)
  const { page, errors, close } = await openPhone({ url: app.url })
  const sent = watchSends(page)
  await createWallet(page)
  await fillInSend(page, { amount: '0.1' })
  // Taps at one spot on the screen, whatever has come to lie there by then. Clicking the button by
  // its name would look for it anew each time, and so miss the taps that fall on the next page.
  const tapOn = async (name: string, times: number) => {
    const button = page.getByRole('button', { name, exact: true }).last()
    // A trial waits until the button is visible, still and enabled, but doesn't press it. Measured
    // earlier, its place might still be changing.
    await button.click({ trial: true })
    const { x = 0, y = 0, width = 0, height = 0 } = (await button.boundingBox()) ?? {}
    for (let tap = 0; tap < times; tap++) {
      await page.touchscreen.tap(x + width / 2, y + height / 2)
      await page.waitForTimeout(250)
    }
  }
  await tapOn('Next', 8)
  await page.getByText('-0.1 ETH').waitFor()

  await press(page, 'Network fee: Normal')
  await page.getByRole('radio', { name: 'Custom' }).click()
  // The first tap closes the choice of fee. The second may fall on the page beneath, where it must
  // not confirm the payment.
  await tapOn('Confirm', 2)
  await page.getByRole('dialog').waitFor({ state: 'detached' })
  expect(sent).toEqual([])
  await press(page, 'Confirm')
  await page.getByText('Transaction ID').waitFor()
  expect(sent).toHaveLength(1)

  await press(page, 'Close')
  await openForm(page, '0.1')
  await press(page, 'Next')
  // The same amount to the same address raises the question. Ten taps, over some two and a half
  // seconds, must not answer it as well.
  await tapOn('Confirm', 10)
  await page.getByRole('dialog', { name: 'Send this once more?' }).waitFor()
  expect(sent).toHaveLength(1)
  expect(errors).toEqual([])
  await close()
})

test('what was confirmed an hour ago, and got stuck, isn’t paid when somebody unlocks the phone', async () => {
  await setBlockTime(1)
  const { page, errors, close } = await openPhone({ url: app.url })
  const sent = watchSends(page)
  await createWallet(page)
  await fillInSend(page, { amount: '0.1' })
  await press(page, 'Next')
  // The page has to be ready before its requests are held up below, or Confirm might never become
  // enabled.
  await page.getByRole('button', { name: 'Confirm', exact: true, disabled: false }).waitFor()
  let goOn = () => {}
  // The promise runs its function at once, so goOn already is the resolver when the route is set.
  // Calling it releases all requests held so far, and later ones pass straight through.
  const isOnline = new Promise<void>((resolve) => (goOn = resolve))
  await page.route('**/wallet/v1/**', (route) => isOnline.then(() => route.continue()))
  const asking = page.waitForRequest(/get-account/)
  await press(page, 'Confirm')
  await asking
  await leaveFor(page, 60)
  await page.getByRole('heading', { name: 'Enter your passcode' }).waitFor()
  await page.clock.resume()
  // The held requests go on while the phone is still locked. This gives the old confirmation its
  // chance to carry on by itself once the passcode is entered.
  goOn()
  await unlock(page)
  await page.getByText('Something has changed since').waitFor()
  expect(sent).toEqual([])
  await press(page, 'Confirm')
  await page
    .getByRole('status')
    .getByText(/Pending|Success/)
    .waitFor()
  expect(sent).toHaveLength(1)
  expect(errors).toEqual([])
  await close()
})

test('an approval that was refused, and gets in all the same, doesn’t pass for the lower one that follows', async () => {
  await setBlockTime(1)
  const node = openNode(chain.url)
  const gold = new ContractFactory(erc20.abi, erc20.bytecode, await node.getSigner(0))
  const token = await (await gold.deploy('Gold', 'GOLD')).waitForDeployment()
  const { page, errors, close } = await openPhone({ url: app.url, sites })
  await createWallet(page)
  await page.getByText('100', { exact: true }).waitFor()
  await page.getByRole('tab', { name: 'Browser' }).click()
  const site = await openInBrowser(page, 'https://shop.example/')
  const connecting = await askFromSite(site, 'eth_requestAccounts')
  await press(page, 'Approve')
  const [from] = Object(await connecting.readAnswer())

  const refused: string[] = []
  const refuse = { code: 500, message: 'insufficient funds for gas * price + value' }
  // Answers the first sending with an error, but keeps the signed transaction, so the wallet takes
  // for refused what can still be put on the chain. Later sendings go through.
  await page.route(
    '**/send-transaction*',
    async (route) => {
      refused.push(route.request().postDataJSON().tx)
      await route.fulfill({ json: refuse })
    },
    { times: 1 },
  )
  const data = token.interface.encodeFunctionData('approve', [friend, MaxUint256])
  const approving = await askFromSite(site, 'eth_sendTransaction', [
    { from, to: await token.getAddress(), data },
  ])
  await press(page, 'Confirm')
  await page.getByText('Your balance doesn’t cover').waitFor()
  // Gets the unlimited approval into a block behind the wallet's back. It has to be there before
  // the lower one is confirmed, for it uses up the nonce the wallet may still count on.
  await node.waitForTransaction(await node.send('eth_sendRawTransaction', refused))

  await page.getByRole('button', { name: /^Edit: / }).click()
  await page.getByRole('dialog').getByRole('textbox').fill('5')
  await page.getByRole('dialog').getByRole('button', { name: 'Confirm' }).click()
  await page.getByText('5 GOLD').waitFor()
  await press(page, 'Confirm')
  await node.waitForTransaction(String(await approving.readAnswer()))
  // Had the first approval passed for the second, the allowance would still be MaxUint256. With 18
  // decimals, 5 GOLD are parseEther('5').
  expect(await token.getFunction('allowance')(from, friend)).toBe(parseEther('5'))
  expect(errors).toEqual([])
  await close()
})
