/*
 * Buys tokens at a web site, over a chain whose node the user added by hand, and follows the
 * purchase into the wallet's history and token list. The app itself is started with the first
 * chain's node, while everything bought lives on the second. The test prepares that second chain
 * directly through its node: coins for the buyer, a token, and a shop's code. The rest runs
 * through the site's requests and the wallet's pages.
 */
import erc20 from '@openzeppelin/contracts/build/contracts/ERC20PresetFixedSupply.json'
import { ContractFactory, parseEther, toQuantity } from 'ethers'
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { createShopCode } from '../support/createShopCode'
import { addNetwork } from './support/addNetwork'
import { askFromSite } from './support/askFromSite'
import { createWallet } from './support/createWallet'
import { openInBrowser } from './support/openInBrowser'
import { openNode } from './support/openNode'
import { openPhone } from './support/openPhone'
import { runApp } from './support/runApp'
import { runChain } from './support/runChain'
import { runWebSites } from './support/runWebSites'

const chain = await runChain()
/**
 * Its own chain id keeps it apart from the chain the app starts with.
 */
const otherChain = await runChain({ chainId: 900 })
const app = await runApp({ nodeUrl: chain.url })
const sites = await runWebSites()
const shop = '0x5555555555555555555555555555555555555555'

const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).last().click()

test('what is bought at a site stands in the history on one’s own node, and is listed with one press', async () => {
  const { page, errors, close } = await openPhone({ url: app.url, sites })
  const confirm = page.getByTestId('page-footer-confirm')
  await createWallet(page)
  await addNetwork(page, { name: 'Other chain', nodeUrl: otherChain.url })
  await page.getByRole('button', { name: /^COIN/ }).waitFor()
  await page.getByRole('tab', { name: 'Browser' }).click()
  const site = await openInBrowser(page, 'https://shop.example/')
  const connecting = await askFromSite(site, 'eth_requestAccounts')
  await confirm.click()
  // The account is known only once the site has been let in, so whatever needs its address has to
  // come after this.
  const [owner] = (await connecting.readAnswer()) as string[]

  const node = openNode(otherChain.url)
  // The new account needs coins on this chain: 1 covers the 0.01 that is paid, and the fee.
  await node.send('anvil_setBalance', [owner, toQuantity(parseEther('1'))])
  // The whole supply belongs to the shop from the start, so it can hand out 25 without any further
  // transfer.
  const supply = ['Gold', 'GOLD', parseEther('1000'), shop]
  const gold = await new ContractFactory(erc20.abi, erc20.bytecode, await node.getSigner(0)).deploy(...supply)
  const gives = { token: await gold.getAddress(), units: parseEther('25') }
  // The code is made with the token's address in it, so the token must be deployed first. Putting
  // code at an address leaves the balances a token keeps for it untouched.
  await node.send('anvil_setCode', [shop, createShopCode({ gives })])
  const trade = { to: shop, value: toQuantity(parseEther('0.01')), data: '0x01' }
  const buying = await askFromSite(site, 'eth_sendTransaction', [trade])
  await confirm.click()
  await buying.readAnswer()

  await page.getByTestId('browser-bar-home').click()
  await page.getByRole('tab', { name: 'Wallet' }).click()
  await page.getByRole('tab', { name: 'History' }).click()
  await page.getByText('+25 GOLD').click()
  // One purchase has two sides: the history's entry names the 25 GOLD that came in, and its
  // details have to show the 0.01 COIN that went out, too.
  await page.getByText('-0.01 COIN').last().waitFor()
  await press(page, 'Add GOLD to the token list')
  await page.getByText('GOLD added').waitFor()
  await press(page, 'Close')
  await page.getByRole('tab', { name: 'Crypto' }).click()
  await page.getByRole('button', { name: /^GOLD/ }).waitFor()
  expect(errors).toEqual([])
  await close()
})
