/*
 * Lets a web site inside the wallet's browser ask for accounts, networks and tokens, while the
 * test plays the user who answers. A request goes out with ask, which leaves its promise in the
 * site's window; the test then approves or cancels on the wallet's page, and readAnswer fetches
 * the result. The chain, the sites and the app start once and are shared by both tests.
 */
import erc20 from '@openzeppelin/contracts/build/contracts/ERC20PresetFixedSupply.json'
import { ContractFactory, JsonRpcProvider } from 'ethers'
import type { Frame, Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { createWallet } from './support/createWallet'
import { openInBrowser } from './support/openInBrowser'
import { openPhone } from './support/openPhone'
import { runApp } from './support/runApp'
import { runChain } from './support/runChain'
import { runWebSites } from './support/runWebSites'

const chain = await runChain({ chainId: 5151 })
const sites = await runWebSites()
const app = await runApp({ pageDir: process.env.PAGE_DIR ?? 'dist/page' })

/**
 * A page of the wallet can lie above another that has a button of the same name, so the last match
 * is taken.
 */
const press = (page: Page, name: string | RegExp) => page.getByRole('button', { name }).last().click()
const approve = (page: Page) => page.getByTestId('page-footer-confirm').click()

/**
 * The site's call stays open until the user decides, so awaiting it here would block the test. The
 * promise is stored as window.answer instead, and the next ask replaces it. A refusal is turned
 * into its error code, which makes it readable as a plain value.
 */
const ask = (site: Frame, method: string, params?: unknown) =>
  site.evaluate(
    ([name, given]) => {
      const answer = window.ethereum?.request({ method: name, params: given })
      Object.assign(window, { answer: answer?.catch(({ code }: { code: number }) => code) })
    },
    [method, params] as const,
  )
/** Whoever looks into a site while it stands still beneath a page of the wallet can make it miss its answer. */
const readAnswer = async (site: Frame) => {
  const page = site.page()
  // The confirm button disappears with the page that covers the site, and the pause after it gives
  // the site time to run again.
  await page.getByTestId('page-footer-confirm').waitFor({ state: 'detached' })
  await page.waitForTimeout(500)
  // The string is evaluated as an expression in the site, and Playwright waits for the promise
  // that it yields.
  return site.evaluate('answer')
}

test('a site sees the account and the network that the user chooses for it, and nothing that was only tried', async () => {
  const { page, errors } = await openPhone({ url: app.url, sites })
  await createWallet(page, { isBackedUp: false })
  await press(page, /Account 1/)
  await press(page, 'Add account')
  await press(page, 'Close')
  await page.getByRole('tab', { name: 'Browser' }).click()
  const site = await openInBrowser(page, 'https://one.example/')
  await site.evaluate(() => {
    // Addresses and chain ids go into one flat list, so that it also shows the order in which the
    // site heard them.
    const heard: unknown[] = []
    Object.assign(window, { heard })
    window.ethereum?.on('accountsChanged', (accounts) => heard.push(...accounts))
    window.ethereum?.on('chainChanged', (chainId) => heard.push(chainId))
  })
  const readHeard = () => site.evaluate('heard')

  await ask(site, 'eth_requestAccounts')
  await approve(page)
  const [first] = (await readAnswer(site)) as string[]
  await page.getByTestId('browser-account-trigger').click()
  await press(page, /^Account 2/)
  // The first address comes from connecting, the second from the choice just made in the browser.
  await expect.poll(readHeard).toEqual([first, expect.stringMatching(/^0x/)])
  const [, second] = (await readHeard()) as string[]
  expect(second).not.toBe(first)

  await ask(site, 'wallet_requestPermissions', [{ eth_accounts: {} }])
  // The page opens with Account 2, the site's current one. Account 1 is tried and then dropped by
  // Cancel, which the site sees as code 4001, the standard one for a user's refusal.
  await press(page, /Wallet 1 . Account 2/)
  await press(page, /^Account 1/)
  await page.getByRole('button', { name: /Wallet 1 . Account 1/ }).waitFor()
  await press(page, 'Cancel')
  expect(await readAnswer(site)).toBe(4001)

  // 0x141f is 5151, the id that the chain was started with. The name is one that another network
  // already has, so the user has to change it before approving.
  const network = { chainId: '0x141f', chainName: 'Ethereum', rpcUrls: [chain.url] }
  await ask(site, 'wallet_addEthereumChain', [
    { ...network, nativeCurrency: { symbol: 'ETH', decimals: 18 } },
  ])
  await page.getByText('Ethereum is the name of another network').waitFor()
  expect(await page.getByLabel('Chain ID').isEditable()).toBe(false)
  await page.getByLabel('Network name').fill('Second chain')
  await approve(page)
  // Null is the standard's sign of success for this method, whereas a refusal would give a number.
  expect(await readAnswer(site)).toBeNull()
  await page.getByRole('button', { name: 'Second chain' }).waitFor()
  // Exactly three entries: the account that was tried and cancelled above would have added another
  // one.
  await expect.poll(readHeard).toEqual([first, second, '0x141f'])

  const issuer = await new JsonRpcProvider(chain.url).getSigner(0)
  // The constructor takes these in order: name, symbol, supply and the owner who receives it.
  const supply = ['Example Dollar', 'USDX', 1000, issuer.address]
  const token = await new ContractFactory(erc20.abi, erc20.bytecode, issuer).deploy(...supply)
  // The site claims the symbol USDC, though the contract was deployed with USDX. The form must
  // show what the contract says, and that takes a moment to read, hence the poll below.
  const options = { address: await token.getAddress(), symbol: 'USDC', decimals: 6 }
  await ask(site, 'wallet_watchAsset', { type: 'ERC20', options })
  await expect.poll(() => page.getByLabel('Symbol').inputValue()).toBe('USDX')
  await approve(page)
  expect(await readAnswer(site)).toBe(true)

  await page.getByTestId('browser-bar-home').click()
  await page.getByTestId('dashboard-connected-sites').click()
  await press(page, 'Disconnect')
  await page.getByText('No connected sites').waitFor()
  await press(page, 'Close')
  expect(errors).toEqual([])
})

test('a site and the wallet follow each other’s account, if the user wants that', async () => {
  const { page, errors } = await openPhone({ url: app.url, sites })
  await createWallet(page)
  await press(page, /Account 1/)
  await press(page, 'Add account')
  await press(page, 'Close')
  await press(page, 'Settings')
  await press(page, /^Preferences/)
  await press(page, /^Sites follow your account/)
  // The accounts follow each other only after this switch is turned, so it must come before the
  // site connects.
  await page.getByRole('switch').click()
  await press(page, 'Back')
  await press(page, 'Back')
  await press(page, 'Close')

  await page.getByRole('tab', { name: 'Browser' }).click()
  const site = await openInBrowser(page, 'https://one.example/')
  await ask(site, 'eth_requestAccounts')
  await approve(page)
  const [first] = (await readAnswer(site)) as string[]
  await page.getByTestId('browser-bar-home').click()
  await page.getByRole('tab', { name: 'Wallet' }).click()
  // First direction: the account is changed in the wallet, and both the Swap tab and the site must
  // take it over.
  await press(page, /^Account 1/)
  await press(page, /^Account 2/)
  await page.getByRole('tab', { name: 'Swap' }).click()
  await page
    .getByRole('button', { name: /^Account 2/ })
    .first()
    .waitFor()
  await page.getByRole('tab', { name: 'Browser' }).click()
  await page.getByTestId('browser-home-tabs').click()
  await page.getByText('one /').click()
  // Unlike eth_requestAccounts, this method asks the user nothing, so it can be polled.
  const readAccounts = () => site.evaluate(() => window.ethereum?.request({ method: 'eth_accounts' }))
  // The list must hold a single address that differs from the first one; an empty list would fail
  // too.
  await expect.poll(readAccounts).toEqual([expect.not.stringMatching(first)])

  // Second direction: the choice is made in the browser, and the Wallet and Swap tabs must show
  // Account 1 again.
  await page.getByTestId('browser-account-trigger').click()
  await press(page, /^Account 1/)
  await expect.poll(readAccounts).toEqual([first])
  await page.getByTestId('browser-bar-home').click()
  await page.getByRole('tab', { name: 'Wallet' }).click()
  await page.getByRole('button', { name: /^Account 1/ }).waitFor()
  await page.getByRole('tab', { name: 'Swap' }).click()
  await page
    .getByRole('button', { name: /^Account 1/ })
    .first()
    .waitFor()
  expect(errors).toEqual([])
})
