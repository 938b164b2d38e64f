/*
 * Pays accounts on a test chain and checks which payments the notification pages and the bell
 * report. `whenRegistered` ties the two sides together: it listens to the page's own requests to
 * learn which accounts the server watches, and the payments are made after that. Chain, app and
 * node are shared, while each test opens a phone of its own.
 */
import { JsonRpcProvider, parseEther } from 'ethers'
import type { Page, Request } from 'playwright-core'
import { afterAll, expect, test } from 'vitest'
import { createWallet } from './support/createWallet'
import { openPhone } from './support/openPhone'
import { runApp } from './support/runApp'
import { runChain } from './support/runChain'

type SyncAccount = { accountName: string; accountAddress: string }

const chain = await runChain()
const app = await runApp({ nodeUrl: chain.url })
/**
 * With `staticNetwork` the provider finds out the network once and then keeps to it. It is
 * destroyed at the end, so that it leaves nothing running.
 */
const node = new JsonRpcProvider(chain.url, undefined, { staticNetwork: true })
afterAll(() => node.destroy())

/** One test coin, from an account that the test chain starts with. */
const pay = async ({ accountAddress: to }: SyncAccount) => {
  // Without an argument this is the first account of the node. The payment isn't waited for until
  // it is in a block, so callers poll the page for its effect.
  const payer = await node.getSigner()
  await payer.sendTransaction({ to, value: parseEther('1') })
}

/** Answers whom the server watches from now on, once `isMeant` holds for them. */
const whenRegistered = async (page: Page, isMeant: (accounts: SyncAccount[]) => boolean) => {
  // Any other request reads as an empty list. `isMeant` therefore has to be false for an empty
  // list, or the next request of whatever kind would end the wait.
  const read = (request: Request): SyncAccount[] =>
    request.url().includes('/account/register') ? request.postDataJSON().syncAccounts : []
  const request = await page.waitForRequest((next) => isMeant(read(next)), { timeout: 90_000 })
  // The accounts count as watched once the server has answered, not when the request leaves.
  await request.response()
  return read(request)
}

const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click()
/**
 * Matches text that is digits throughout, so the header's title is left out. Without unread
 * notifications there is no such text, and the locator finds nothing.
 */
const bell = (page: Page) => page.getByTestId('tab-page-header').getByText(/^\d+$/)

test('the bell counts what arrives until it is read', async () => {
  const { page, errors } = await openPhone({ url: app.url })
  // Begun before the wallet is made and awaited afterwards, so that an early request isn't missed.
  const registering = whenRegistered(page, (accounts) => accounts.length > 0)
  await createWallet(page)
  const [account] = await registering

  await press(page, 'Notifications')
  await page.getByText('Know when money arrives').waitFor()
  await press(page, 'Not now')
  await page.getByText('No notifications yet').waitFor()
  await pay(account)
  const unread = page.getByRole('img', { name: 'Unread' })
  await unread.waitFor()
  await page.goBack()
  await expect.poll(() => bell(page).textContent()).toBe('1')

  await press(page, 'Notifications')
  await page.getByText('+1 ETH').click()
  await page.getByRole('heading', { name: 'Receive' }).waitFor()
  await page.goBack()
  await page.getByRole('heading', { name: 'Notifications' }).waitFor()
  // Opening the payment was enough to mark it as read.
  await expect.poll(() => unread.count()).toBe(0)

  await pay(account)
  await pay(account)
  await expect.poll(() => unread.count()).toBe(2)
  await press(page, 'Mark all as read')
  await press(page, 'Confirm')
  await expect.poll(() => unread.count()).toBe(0)
  await page.goBack()
  // The number goes away altogether; the bell doesn't show a 0.
  await expect.poll(() => bell(page).count()).toBe(0)
  expect(errors).toEqual([])
})

test('accounts beyond the limit and those that are switched off stay silent', async () => {
  const { page, errors } = await openPhone({ url: app.url })
  await createWallet(page)
  await page.getByText('Account 1').click()
  // The accounts are added one after another, so shorter lists can pass first. The wait ends at
  // the full 20, though 25 accounts are made.
  const registering = whenRegistered(page, (accounts) => accounts.length === 20)
  for (let number = 2; number <= 25; number += 1) {
    await press(page, 'Add account')
    await page.getByText(`Account ${number}`, { exact: true }).waitFor()
  }
  const watched = await registering
  const names = Array.from({ length: 20 }, (_, index) => `Wallet 1 / Account ${index + 1}`)
  // Both sides are sorted as text, which puts "Account 10" before "Account 2" in each. What counts
  // is who is on the list, not in which order.
  expect(watched.map(({ accountName }) => accountName).toSorted()).toEqual(names.toSorted())
  await page.goBack()

  await press(page, 'Notifications')
  await press(page, 'Not now')
  await page.getByText('Notifications cover up to 20 accounts').waitFor()
  await press(page, 'Manage')
  await page.getByText('20 of 20 accounts in use').waitFor()
  // The first account beyond the limit. Its switch is refused as long as 20 others are on.
  await page.getByRole('switch', { name: 'Account 21' }).click()
  await page.getByText('Account limit reached').waitFor()
  await press(page, 'Got it')

  const registeringAgain = whenRegistered(page, (accounts) => accounts.length === 19)
  // Without `exact`, "Account 1" would also match "Account 10" and its like. The 19 that are left
  // show that no other account moves up into the free place.
  await page.getByRole('switch', { name: 'Account 1', exact: true }).click()
  await registeringAgain
  // `watched` is the list from before the switch, so it still knows the address of the account
  // that is now off.
  const find = (name: string) => watched.filter(({ accountName }) => accountName === name)
  const [off] = find('Wallet 1 / Account 1')
  const [on] = find('Wallet 1 / Account 2')
  await page.goBack()
  // The silent account is paid first. Once the later payment shows, the earlier one has had its
  // time to appear, so a count of one means something.
  await pay(off)
  await pay(on)
  await page.getByText('Wallet 1 / Account 2').waitFor()
  expect(await page.getByText('+1 ETH').count()).toBe(1)
  expect(errors).toEqual([])
})
