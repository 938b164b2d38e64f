/*
 * Puts payments through failing nodes, a dying host, a second tab, a full storage and a missing
 * server, and checks that each is made once or not at all. The app reaches the first chain through
 * a node whose mood the tests set, while `countPayments` asks that chain directly and so gets the
 * truth in any mood. `app` is shared and replaced when a test kills it, on the same port. What the
 * page tried to send is in `sent`; what the chain took is in the transaction count.
 */
import { type JsonRpcProvider, parseEther, toQuantity } from 'ethers'
import type { Page, Route } from 'playwright-core'
import { afterAll, beforeEach, expect, test } from 'vitest'
import { addNetwork } from './support/addNetwork'
import { createWallet, createWalletByHand } from './support/createWallet'
import { fillInSend, friend } from './support/fillInSend'
import { findLastingPort } from './support/findLastingPort'
import { openNode } from './support/openNode'
import { closePhones, openPhone } from './support/openPhone'
import { runChain } from './support/runChain'
import { createFirstAddress, startApp } from './support/startApp'
import { startMoodyNode } from './support/startMoodyNode'
import { unlock } from './support/unlock'
import { watchSends } from './support/watchSends'

const chain = await runChain()
const otherChain = await runChain({ chainId: 900, blockTime: 3 })
const node = await startMoodyNode({ nodeUrl: chain.url })
let app = await startApp({ nodeUrl: node.url, port: await findLastingPort() })
// Each test starts with a node that answers, even if the one before it failed in the middle of
// another mood.
beforeEach(() => node.setMood('well'))
afterAll(async () => {
  await closePhones()
  await app.stop()
  await node.stop()
})

const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).last().click()

const unanswered = 'The network hasn’t answered yet'

/**
 * The provider is destroyed whether the question is answered or fails, and the result or the error
 * still reaches the caller.
 */
const withNode = async <Result>(url: string, ask: (provider: JsonRpcProvider) => Promise<Result>) => {
  const provider = openNode(url)
  return ask(provider).finally(() => provider.destroy())
}

/**
 * The count is of transactions that left the address and are in a block. For a new wallet it is 1
 * after one payment, and a second one under the next nonce would make it 2.
 */
const countPayments = (from: string | null) =>
  withNode(chain.url, (provider) => provider.getTransactionCount(from ?? ''))

const openConfirmation = async (page: Page) => {
  await createWallet(page)
  await fillInSend(page, { amount: '0.1' })
  await press(page, 'Next')
  await page.getByText('-0.1 ETH').waitFor()
}

test('a node with moods holds a payment up, and never makes two of it', async () => {
  const { page, errors, close } = await openPhone({ url: app.url })
  const sent = watchSends(page)
  await createWallet(page)
  await page.getByText('100', { exact: true }).waitFor()
  // The mood changes before the form opens, so it is the loading of the balance that fails. Trying
  // again must work without leaving the form.
  node.setMood('refusing')
  await press(page, 'Send')
  await page.getByText('Couldn’t load your balance').waitFor()
  node.setMood('well')
  await press(page, 'Try again')
  await page.getByRole('textbox', { name: 'Recipient' }).fill(friend)
  await page.getByRole('textbox', { name: 'Amount' }).fill('0.1')

  // Waits for the balance to be there, so that the failure that follows belongs to the press on
  // Next.
  await page.getByText('Max').waitFor()
  node.setMood('gone')
  await press(page, 'Next')
  await page.getByText('The server doesn’t respond. Try again later.').waitFor()
  node.setMood('well')
  await press(page, 'Next')
  await page.getByText('-0.1 ETH').waitFor()

  // It takes the payment, and nobody hears of it any more.
  const losePayment = (route: Route) => {
    node.setMood('deaf')
    return route.continue()
  }
  // Just the first sending meets this handler; what the page sends later goes straight on. The
  // node stays deaf until the test sets its mood back.
  await page.route('**/send-transaction', losePayment, { times: 1 })
  await press(page, 'Confirm')
  const status = page.getByRole('status')
  await status.getByText('Pending').waitFor()
  await page.getByText('This payment goes out until the network has it').waitFor()
  await page.getByRole('button', { name: 'Cancel', exact: true }).waitFor()
  node.setMood('well')
  await status.getByText('Success').waitFor()
  // Sending the same signed transaction again can't pay twice, so one is all the chain may have,
  // however many attempts it took.
  expect(await countPayments(sent[0].from)).toBe(1)
  expect(errors).toEqual([])
  await close()
})

test('what was paid while the host died is in the history of the tab that takes over', async () => {
  const { page, close } = await openPhone({ url: app.url })
  const sent = watchSends(page)
  await openConfirmation(page)
  let tellEnd = () => {}
  const hostEnded = new Promise<void>((resolve) => (tellEnd = resolve))
  const dieAfterPayment = async (route: Route) => {
    // `fetch` carries the request out and waits for the host's answer, which the page doesn't get:
    // the host is stopped and the route aborted. So the payment is made while the page can't know.
    await route.fetch()
    await app.stop()
    await route.abort()
    tellEnd()
  }
  await page.route('**/send-transaction', dieAfterPayment, { times: 1 })
  await press(page, 'Confirm')
  await page.getByText(unanswered).first().waitFor()
  // The next host takes the same port, so the old one must have let go of it first.
  await hostEnded

  app = await startApp({ nodeUrl: node.url, port: app.port })
  const secondTab = await page.context().newPage()
  await secondTab.goto(createFirstAddress(app.url))
  await press(secondTab, 'Use it here')
  await page.getByText('Open in another tab').waitFor()
  await unlock(secondTab)
  await secondTab.getByRole('tab', { name: 'History' }).click()
  await secondTab.getByText('-0.1 ETH').waitFor()
  // The row must be there once: what the first tab recorded and what the chain reports are one
  // payment.
  expect(await secondTab.getByText('-0.1 ETH').count()).toBe(1)
  expect(await countPayments(sent[0].from)).toBe(1)
  await close()
})

test('a payment that is still being checked while another tab takes over goes out there alone', async () => {
  const { page, close } = await openPhone({ url: app.url })
  const sent = watchSends(page)
  await openConfirmation(page)
  const secondTab = await page.context().newPage()
  const sentBySecond = watchSends(secondTab)
  await secondTab.goto(createFirstAddress(app.url))
  // Holds the check before the sending until the first tab has lost its place. When the answer
  // comes, that tab is no longer the one in use and mustn't send.
  const takeOverFirst = async (route: Route) => {
    await press(secondTab, 'Use it here')
    await page.getByText('Open in another tab').waitFor()
    await route.continue()
  }
  await page.route('**/pre-send-transaction', takeOverFirst, { times: 1 })
  await press(page, 'Confirm')
  await unlock(secondTab)
  await fillInSend(secondTab, { amount: '0.1' })
  await press(secondTab, 'Next')
  await secondTab.getByText('-0.1 ETH').waitFor()
  await press(secondTab, 'Confirm')
  await secondTab.getByRole('status').getByText('Success').waitFor()
  // Both tabs hold the same account, so a payment that slipped out of the first would make this 2.
  expect(await countPayments(sentBySecond[0].from)).toBe(1)
  expect(sent).toEqual([])
  await close()
})

test('without room for its record nothing is paid, until there is some', async () => {
  const { page, errors, close } = await openPhone({ url: app.url })
  const sent = watchSends(page)
  await openConfirmation(page)
  // The storage fills up with the press: whatever else met it before would cover the button with its dialog.
  const put = await page.evaluateHandle(() => {
    const original = IDBObjectStore.prototype.put
    const fillStorage = () => {
      IDBObjectStore.prototype.put = () => {
        throw new DOMException('', 'QuotaExceededError')
      }
    }
    // Capturing on the window runs before the button's own handler, so the storage is full by the
    // time the press is dealt with.
    addEventListener('click', fillStorage, { capture: true, once: true })
    return original
  })
  await press(page, 'Confirm')
  await page.getByRole('dialog', { name: 'Storage full' }).waitFor()
  // Something else may have met the full storage first.
  const isBusy = () => page.getByTestId('page-footer-confirm').last().getAttribute('aria-busy')
  // While the button is busy the attempt isn't over, and giving the storage back now could still
  // let it through.
  await expect.poll(isBusy).toBe('false')
  await put.evaluate((original) => {
    IDBObjectStore.prototype.put = original
  })
  // Checked before the second press, to show that the record comes before the payment: no record,
  // no sending.
  expect(sent).toEqual([])
  await press(page, 'Got it')
  await page.getByRole('dialog').waitFor({ state: 'detached' })
  await press(page, 'Confirm')
  await page.getByText('Transaction ID').waitFor()
  expect(sent).toHaveLength(1)
  expect(errors).toEqual([])
  await close()
})

test('without any server, a network added by its node’s address shows coins, sends them and confirms', async () => {
  // An empty page comes first, because the route has to be in place before the app makes its first
  // request.
  const { page, errors, close } = await openPhone({ url: 'about:blank' })
  const off = { code: 500, message: 'The server is off', data: null }
  // Meets paths such as /wallet/v1/ on any local port, and leaves the page's own files alone. Each
  // answer is well-formed JSON that carries an error code.
  await page.route(/^http:\/\/localhost:\d+\/[a-z]+\/v\d+\//, (route) => route.fulfill({ json: off }))
  await page.goto(createFirstAddress(app.url))
  await createWalletByHand(page)
  await addNetwork(page, { name: 'Mine', nodeUrl: otherChain.url })
  await page.getByText('COIN').first().waitFor()

  await press(page, 'Receive')
  await page.getByText('Receive from another wallet').click()
  const address = await page.getByText(/^0x[0-9a-f]{40}$/i).textContent()
  const coins = toQuantity(parseEther('100'))
  // The new wallet owns nothing on this chain, so Anvil is told to give it 100 coins, in wei and
  // as hex. The reload then has the page read the balance anew.
  await withNode(otherChain.url, (provider) => provider.send('anvil_setBalance', [address, coins]))
  await page.reload()
  await unlock(page)
  await fillInSend(page, { amount: '0.1' })
  await press(page, 'Next')
  await page.getByText('-0.1 COIN').waitFor()
  await press(page, 'Confirm')
  await page.getByRole('status').getByText('Success').waitFor()
  expect(await withNode(otherChain.url, (provider) => provider.getTransactionCount(address ?? ''))).toBe(1)
  expect(errors).toEqual([])
  await close()
})
