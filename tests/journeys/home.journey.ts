/*
 * Walks through the home screen: addresses, balances, history, and switches of account and
 * network. The tests share one app and one extra chain, but each opens its own phone, creates its
 * own wallet and closes the phone again. A new account shows 100 on the local chain, and the
 * amounts expected later are reckoned from that. Checks that something is absent come after a wait
 * for something else, because count doesn't wait by itself.
 */
import { expect, test } from 'vitest'
import { addNetwork } from './support/addNetwork'
import { createWallet } from './support/createWallet'
import { fillInSend } from './support/fillInSend'
import { openNode } from './support/openNode'
import { openPhone } from './support/openPhone'
import { readCode } from './support/readCode'
import { runApp } from './support/runApp'
import { runChain } from './support/runChain'

/**
 * Stands beside the app's own chain 31337, for the test with one asset on two networks.
 */
const otherChain = await runChain({ chainId: 900 })
const app = await runApp()

test('the address on the screen is the one in its code and the one that is copied', async () => {
  const { page, errors, close } = await openPhone({
    url: app.url,
    permissions: ['clipboard-read', 'clipboard-write'],
  })
  await createWallet(page)
  await page.getByText('100', { exact: true }).waitFor()
  // Also in the tabs that nobody has opened yet: what moves there costs the phone's battery.
  const listMoving = () =>
    page.evaluate(() =>
      document
        .getAnimations()
        .filter(({ playState }) => playState === 'running')
        .map((animation) => (animation instanceof CSSAnimation ? animation.animationName : animation.id)),
    )
  // Polled, because animations from the opening may still be running out. The list holds names and
  // not a number, so a failure tells which animation goes on.
  await expect.poll(listMoving).toEqual([])

  await page.getByRole('button', { name: 'Receive' }).click()
  await page.getByRole('button', { name: 'Receive from another wallet' }).click()
  // The pattern takes only a full address, 0x and forty hex digits, so a shortened one elsewhere
  // on the page doesn't match.
  const shown = await page.getByText(/^0x[0-9a-f]{40}$/i).textContent()
  // With the picture that lies on it.
  const code = page.getByRole('img', { name: 'QR code' }).locator('..')
  expect(await readCode({ page, code })).toBe(shown)
  await page.getByRole('button', { name: 'Copy address' }).last().click()
  await page.getByText('Copied').waitFor()
  expect(await page.evaluate(() => navigator.clipboard.readText())).toBe(shown)
  expect(errors).toEqual([])
  await close()
})

test('a wallet without a backup offers one in place of sending and receiving', async () => {
  const { page, errors, close } = await openPhone({ url: app.url })
  await createWallet(page, { isBackedUp: false })
  await page.getByText('Back up your wallet').waitFor()
  // Anything but zero means that one of the three buttons is offered before the backup.
  expect(await page.getByRole('button', { name: /^(Send|Receive|Copy address)$/ }).count()).toBe(0)

  await page.getByText('100', { exact: true }).waitFor()
  await page.getByRole('button', { name: 'Hide amounts' }).click()
  // Hidden amounts must leave the page altogether; merely covering them would keep the text in it.
  await page.getByText('100', { exact: true }).waitFor({ state: 'detached' })
  await page.getByRole('tab', { name: 'History' }).click()
  await page.getByText('Receive', { exact: true }).waitFor()
  // Without "exact" this also finds 100 within a longer text such as "+100 ETH". The wait for the
  // "Receive" entry before it makes sure that the history is drawn.
  expect(await page.getByText('100').count()).toBe(0)
  expect(errors).toEqual([])
  await close()
})

test('after a switch every tab and the search know the chosen account, and nothing of the other one', async () => {
  const { page, errors, close } = await openPhone({ url: app.url })
  const press = (name: string) => page.getByRole('button', { name, exact: true }).last().click()
  const openTab = (name: string) => page.getByRole('tab', { name }).click()
  // Opens the account list from whichever tab is shown, picks an account and waits until the list
  // is gone. The tabs not shown have such a button too, hence the filter for visible ones.
  const choose = async (current: string, next: string) => {
    await page.getByRole('button', { name: current }).filter({ visible: true }).first().click()
    await page.getByRole('heading', { name: 'Accounts' }).waitFor()
    // Account 2 is added at its first use; the later call finds it in the list and skips this.
    if (next === 'Account 2' && !(await page.getByText(next).count())) await press('Add account')
    // For Account 2 the pattern is ^Account 2.*0x, so the click waits until the entry has its
    // address.
    await page.getByRole('button', { name: new RegExp(`^${next}.*0x`) }).click()
    await page.getByRole('heading', { name: 'Accounts' }).waitFor({ state: 'detached' })
  }
  await createWallet(page)
  await fillInSend(page, { amount: '40.5' })
  await press('Next')
  await press('Confirm')
  await page.getByRole('status').getByText('Success').waitFor()
  await press('Close')
  await page.getByRole('status').waitFor({ state: 'detached' })
  // 100 less 40.5 is 59.5, and the network fee takes it just below that, hence 59.4999.
  await page.getByText('59.4999', { exact: true }).waitFor()
  await openTab('History')
  await page.getByText('-40.5 ETH').waitFor()
  await page.getByText('0x7099…79C8').waitFor()

  await choose('Account 1', 'Account 2')
  await openTab('History')
  await page.getByText('+100 ETH').waitFor()
  // This payment belongs to Account 1, so it must not linger once Account 2's own "+100 ETH" is
  // there.
  expect(await page.getByText('-40.5 ETH').count()).toBe(0)
  await openTab('Crypto')
  await page.getByText('100', { exact: true }).waitFor()
  expect(await page.getByText('59.4999', { exact: true }).count()).toBe(0)

  await choose('Account 2', 'Account 1')
  await openTab('Crypto')
  await page.getByText('59.4999', { exact: true }).waitFor()
  await openTab('History')
  await page.getByText('-40.5 ETH').waitFor()

  await openTab('Market')
  // This switch is made from the Market tab, to see that the search learns of it as well. It must
  // find ETH with the 100 of Account 2, not the 59.4999 of Account 1.
  await choose('Account 1', 'Account 2')
  await page.getByRole('button', { name: 'Accounts, tokens, sites' }).filter({ visible: true }).click()
  await page.getByRole('textbox', { name: 'Accounts, tokens, sites' }).fill('eth')
  await page
    .getByRole('button', { name: /^ETH.*100$/ })
    .filter({ visible: true })
    .waitFor()
  expect(errors).toEqual([])
  await close()
})

test('an asset that lies on two networks is received on the one that is picked', async () => {
  const { page, errors, close } = await openPhone({ url: app.url })
  const press = (name: string | RegExp) => page.getByRole('button', { name }).last().click()
  const ether = { commonSymbol: 'ETH', name: 'Ether' }
  // Lists the ether of both chains under one common symbol, so that the app shows it as one asset.
  const aggregateTokenConfigMap = { 'evm--31337_': ether, 'evm--900_': ether }
  await page.route('**/wallet/config*', (route) =>
    route.fulfill({ json: { code: 0, data: { aggregateTokenConfigMap } } }),
  )
  // The wait is set up before the wallet is made and awaited later, so that the request can't slip
  // by. Its body holds the account's address, which is needed to give that account coins on the
  // other chain.
  const asked = page.waitForRequest('**/account/token/list*')
  await createWallet(page)
  await page.getByText('100', { exact: true }).waitFor()
  const { accountAddress } = (await asked).postDataJSON()
  // The hex number is 10^18 wei, which is 1 ether. Together with the 100 on the local chain this
  // gives the 101 expected below.
  await openNode(otherChain.url).send('anvil_setBalance', [accountAddress, '0xde0b6b3a7640000'])
  await addNetwork(page, { name: 'Other chain', nodeUrl: otherChain.url })
  await press('Other chain')
  await page.getByText('All networks').click()

  // More networks than fit beside each other are a press away.
  await page.getByText('101', { exact: true }).click()
  await press('Select network')
  const sheet = page.getByRole('dialog', { name: 'Select network' })
  await sheet.getByText('Other chain').click()
  await page.getByRole('tab', { name: 'Other chain', selected: true }).waitFor()
  await press('Close')

  await press('Receive')
  await press('Receive from another wallet')
  await press(/^ETH.*Multiple networks/)
  await press(/^Other chain/)
  // The notice must name the network that was picked, not the one the wallet started with.
  await page.getByText(/^Send only assets on Other chain/).waitFor()
  expect(errors).toEqual([])
  await close()
})

test('a new wallet shows what it has on all networks as soon as it is there', async () => {
  const { page, errors, close } = await openPhone({ url: app.url, reducedMotion: 'reduce' })
  await createWallet(page)
  await page.getByRole('button', { name: 'Local test chain' }).first().click()
  await page.getByText('All networks').click()
  await page.getByRole('button', { name: /^Account 1/ }).click()
  // Makes a second wallet while "All networks" is chosen, so its first total has to be gathered
  // across the networks.
  for (const name of ['Add a wallet', 'Get started', 'Create a new wallet', 'Back up later']) {
    await page.getByRole('button', { name }).last().click()
  }
  await page.getByText('Not backed up').waitFor()
  // Long before the list is asked for again by itself.
  await page.getByText('100', { exact: true }).waitFor({ timeout: 8000 })
  expect(errors).toEqual([])
  await close()
})
