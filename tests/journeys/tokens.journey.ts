/*
 * Follows tokens through the wallet against real local chains: one is found by its contract
 * address, switched on, received and hidden again; amounts are marked as old while a node is gone;
 * and the view of all networks keeps count as networks are added, deleted and left out. The chains
 * and the app are started once and shared by the tests, while each test opens its own phone and
 * creates its own wallet. Answers from outside are held back or replaced by routes, so that the
 * states in between can be seen.
 */
import erc20 from '@openzeppelin/contracts/build/contracts/ERC20PresetFixedSupply.json'
import { ContractFactory, parseEther } from 'ethers'
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { addNetwork } from './support/addNetwork'
import { createWallet } from './support/createWallet'
import { openNode } from './support/openNode'
import { openPhone } from './support/openPhone'
import { runApp } from './support/runApp'
import { runChain } from './support/runChain'
import { startMoodyNode } from './support/startMoodyNode'

const chain = await runChain()
/**
 * The app is started with the first chain alone. The other two have ids of their own, so that
 * tests can add them as further networks.
 */
const otherChain = await runChain({ chainId: 900 })
const thirdChain = await runChain({ chainId: 901 })
const app = await runApp({ nodeUrl: chain.url })

const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).last().click()
/**
 * The switch is handed back as a locator, which looks anew on each use. It may therefore be
 * returned before the search has found anything.
 */
const findToken = async (page: Page, address: string) => {
  await press(page, 'Manage tokens')
  await page.getByPlaceholder('Search name or contract address').fill(address)
  return page.getByRole('switch', { name: 'USDX' })
}

test('a token is listed by its contract address, followed on its own page and hidden again', async () => {
  const { page, errors, close } = await openPhone({ url: app.url })
  const node = openNode(chain.url)
  const issuer = await node.getSigner(0)
  // The constructor's arguments in order: name, symbol, supply and owner. All 1000 go to the
  // issuer, so the wallet starts at 0 USDX and later holds just the 25 sent to it.
  const supply = ['Example Dollar', 'USDX', parseEther('1000'), issuer.address]
  const token = await new ContractFactory(erc20.abi, erc20.bytecode, issuer).deploy(...supply)
  const tokenAddress = await token.getAddress()

  // The promise runs its function at once, so `tellOffer` is the real resolver before any request
  // can wait on it. Until it is called, each request for an offer hangs.
  let tellOffer = () => {}
  const offer = new Promise<void>((resolve) => {
    tellOffer = resolve
  })
  await page.route('**/fiat/offer*', (route) => offer.then(() => route.continue()))
  await createWallet(page)
  await page.getByText('100', { exact: true }).waitFor()
  const busy = { code: 500, message: 'Busy' }
  // The HTTP status stays 200 and only the body tells of the failure, so the page has to read the
  // body to offer another try.
  await page.route(/token\/search/, (route) => route.fulfill({ json: busy }))
  const toggle = await findToken(page, tokenAddress)
  await page.getByRole('button', { name: 'Try again' }).waitFor()
  await page.getByRole('button', { name: 'Add custom token' }).waitFor()
  // It is asked again by itself.
  await page.unroute(/token\/search/)
  // `isChecked` waits for the switch to be there, which covers the time until the search is
  // repeated.
  expect(await toggle.isChecked()).toBe(false)
  await toggle.click()
  await expect.poll(() => toggle.isChecked()).toBe(true)
  await press(page, 'Close')

  await page.getByText('USDX', { exact: true }).click()
  await page.getByText('0 USDX', { exact: true }).waitFor()
  // That nobody sells it for money is told late, and moves no button.
  const receive = page.getByRole('button', { name: 'Receive', exact: true }).last()
  // A trial does everything but the click, including the wait until the button stands still.
  // Without it, the place could be measured while the page still slides in.
  await receive.click({ trial: true })
  const place = await receive.boundingBox()
  const more = page.getByRole('button', { name: 'More', exact: true })
  const shown = await more.count()
  tellOffer()
  // One fewer than before, not zero, as buttons of that name on other pages may remain.
  await expect.poll(() => more.count()).toBe(shown - 1)
  expect(await receive.boundingBox()).toEqual(place)
  await receive.click()
  const address = await page.getByText(/^0x[0-9a-f]{40}$/i).textContent()
  await press(page, 'Close')
  // No receipt is awaited here; the wait for 25 USDX below covers the time until the transfer is
  // in a block.
  await token.getFunction('transfer')(address, parseEther('25'))
  await press(page, 'Close')
  await page.getByRole('button', { name: /^USDX/ }).click()
  await page.getByText('25 USDX', { exact: true }).waitFor()
  await page.getByText('+25 USDX').click()
  await page.getByText('Success').waitFor()
  await press(page, 'Back')
  await press(page, 'Close')

  // The same switch is on by now, so this click turns it off, and the token's row must leave the
  // list.
  await (await findToken(page, tokenAddress)).click()
  await press(page, 'Close')
  await page.getByRole('button', { name: /^USDX/ }).waitFor({ state: 'detached' })
  expect(errors).toEqual([])
  await close()
})

test('what is shown of a network is marked as old while its node is gone, and can be asked for again', async () => {
  // The wallet talks to this node, which passes for the other chain's and can be made to fail
  // without stopping the chain itself.
  const node = await startMoodyNode({ nodeUrl: otherChain.url })
  const { page, close } = await openPhone({ url: app.url })
  const notice = page.getByText('Amounts on Other chain may be old')
  await createWallet(page)
  await addNetwork(page, { name: 'Other chain', nodeUrl: node.url })
  const coin = page.getByRole('button', { name: /^COIN/ })
  await coin.waitFor()
  await page.getByText('On Other chain, only tokens that you added are listed.').waitFor()
  await press(page, 'Add custom token')
  await page.getByLabel('Contract address').waitFor()
  await press(page, 'Close')

  // The mood changes before the phone goes offline, so the requests made on its return already
  // fail.
  node.setMood('gone')
  // Back in the net, the page asks at once.
  await page.context().setOffline(true)
  await page.getByText('You’re offline').waitFor()
  await page.context().setOffline(false)
  await notice.waitFor()
  await coin.click()
  await page.getByText('0 COIN', { exact: true }).waitFor()
  // Other devices may have paid there, which nobody tells.
  await page.getByText('No data').waitFor()
  // One notice is on the coin's page and one on the page beneath. Each is cleared by its own
  // retry: the first leaves 1, the page is closed, and the second leaves 0.
  await expect.poll(() => notice.count()).toBe(2)
  node.setMood('well')
  for (const left of [1, 0]) {
    await press(page, 'Try again')
    await expect.poll(() => notice.count()).toBe(left)
    if (left) await press(page, 'Close')
  }
  await close()
  node.stop()
})

test('under all networks, none that was deleted is counted, and those left out take tokens, too', async () => {
  const { page, errors, close } = await openPhone({ url: app.url })
  await createWallet(page)
  await addNetwork(page, { name: 'Other chain', nodeUrl: otherChain.url })
  await press(page, 'Other chain')
  await page.getByText('Local test chain').last().click()
  await addNetwork(page, { name: 'Third chain', nodeUrl: thirdChain.url })
  await press(page, 'Third chain')
  await page.getByText('All networks').last().click()
  // "+1" stands for the third chain. Once that is deleted, the text must name the other chain
  // alone.
  await page.getByText('On Other chain +1, only tokens').waitFor()
  await press(page, 'All networks')
  for (const name of ['Edit', 'Edit Third chain', 'Delete network', 'Delete', 'Close'])
    await press(page, name)
  await page.getByText('On Other chain, only tokens').waitFor()

  await press(page, 'All networks')
  await press(page, 'Choose networks')
  // This unticks the network. It can still be picked for a custom token, with a note that it isn't
  // shown.
  await page.getByRole('checkbox', { name: 'Other chain' }).click()
  for (const name of ['Done', 'Close', 'Manage tokens']) await press(page, name)
  await page.getByText('Custom token', { exact: true }).click()
  const network = page.getByTestId('network-selector-input')
  await network.getByText('Local test chain').click()
  await page.getByText('Other chain', { exact: true }).last().click()
  await page.getByText('This network isn’t shown under “All networks”.').waitFor()
  expect(errors).toEqual([])
  await close()
})
