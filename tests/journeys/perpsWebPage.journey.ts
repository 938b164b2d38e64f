/*
 * Has the exchange's own page run inside the wallet and ask it for the state of the builder's fee.
 * The config answer is rewritten to name a builder and a rate, and the page's requests are made by
 * hand: `ask` leaves the pending answer in the site's window, the wallet's page is confirmed, and
 * `readAnswer` collects it. The same request is then sent from another origin, which must be
 * refused.
 */
import type { Frame, Page } from 'playwright-core'
import { afterAll, expect, test } from 'vitest'
import { createWallet } from './support/createWallet'
import { openInBrowser } from './support/openInBrowser'
import { openNode } from './support/openNode'
import { findFrame } from './support/openSite'
import { openPhone } from './support/openPhone'
import { runApp } from './support/runApp'
import { runChain } from './support/runChain'
import { runWebSites } from './support/runWebSites'
import { depositDollars, openTrader } from './support/tradePerps'

/**
 * Goes into the rewritten config and is expected back in the answer to the site, so the test knows
 * where the value came from.
 */
const builder = '0x000000000000000000000000000000000b01de40'
const exchange = 'https://app.hyperliquid.xyz'
const chain = await runChain({ blockTime: 1 })
/**
 * The host is taken from `exchange`, so the served site has the same origin as the page the wallet
 * opens.
 */
const sites = await runWebSites(undefined, { host: new URL(exchange).host })
const app = await runApp({ nodeUrl: chain.url, hasExchange: true, hasPerps: true })
const node = openNode(chain.url)
afterAll(() => node.destroy())

/** As a server that has its users trade on the exchange's page. */
const tradeOnWeb = (page: Page) =>
  page.route(
    ({ pathname }) => pathname.endsWith('/perp-config'),
    async (route) => {
      const response = await route.fetch()
      const answer = await response.json()
      // As it is, a refusal is asked for again.
      if (!answer.data) return route.fulfill({ response })
      // The spread keeps the other referrer fields the server sent. The rate of 40 is shown to the
      // user as 0.040%.
      answer.data.commonConfig.usePerpWeb = true
      answer.data.referrerConfig = {
        ...answer.data.referrerConfig,
        referrerAddress: builder,
        referrerRate: 40,
      }
      return route.fulfill({ response, json: answer })
    },
  )

const ask = (site: Frame, request: object) =>
  site.evaluate((given) => {
    // The promise is stored and not returned, as `evaluate` would otherwise wait for it while the
    // wallet still needs a click. A refusal is turned into its message, so `answer` can be read
    // like any result.
    const answer = window.ethereum?.request(given as { method: string })
    Object.assign(window, { answer: answer?.catch(({ message }: Error) => message) })
  }, request)
/** Whoever looks into a site while it stands still beneath a page of the wallet can make it miss its answer. */
const readAnswer = async (site: Frame) => {
  const page = site.page()
  await page.getByTestId('page-footer-confirm').waitFor({ state: 'detached' })
  await page.waitForTimeout(500)
  // The string is an expression for the global that `ask` set. Since it holds a promise,
  // `evaluate` waits for it and gives back its value.
  return site.evaluate<unknown>('answer')
}
/**
 * The confirmation has to come between asking and reading: `readAnswer` first waits for that
 * button to go, and nothing else presses it.
 */
const connect = async (page: Page, site: Frame) => {
  await ask(site, { method: 'eth_requestAccounts' })
  await page.getByTestId('page-footer-confirm').click()
  const [address] = (await readAnswer(site)) as string[]
  return address
}

test('the exchange’s page has the builder’s fee approved by the user, and no other site learns of it', async () => {
  const { page, errors, close } = await openPhone({ url: app.url, sites })
  // In place before the wallet is created, so the first config the page gets is already the
  // rewritten one.
  await tradeOnWeb(page)
  const phrase = await createWallet(page)
  const { user, info } = await openTrader({ page, phrase })
  await depositDollars({ node, user, amount: '100' })
  await expect
    .poll(async () => (await info.clearinghouseState({ user })).withdrawable, { timeout: 20_000 })
    .toBe('100')
  // The flag decides whether the user may be asked: with `false` the site just learns the state,
  // with `true` the wallet brings up the approval.
  const checkUser = (shouldApproveBuilderFee: boolean) => ({
    method: 'hl_checkUserStatus',
    params: [{ userAddress: user, chainId: '0x7a69', shouldApproveBuilderFee }],
    $$isKelvraBuiltInPerpRequest: true,
  })

  await page.getByRole('tab', { name: 'Perps' }).click()
  const trading = await findFrame(page, `${exchange}/trade?isKelvraBuiltInPerpView=true`)
  // `user` is in small letters, while a site can be given an address in mixed case.
  expect((await connect(page, trading)).toLowerCase()).toBe(user)
  const expected = { expectBuilderAddress: builder, expectMaxBuilderFee: 40 }
  await ask(trading, checkUser(false))
  expect(await readAnswer(trading)).toMatchObject({ isApprovedDone: false, ...expected })
  await ask(trading, checkUser(true))
  await page.getByText('0.040%').waitFor()
  await page.getByRole('checkbox', { name: 'Continue at my own risk' }).click()
  await page.getByRole('button', { name: 'Confirm' }).click()
  expect(await readAnswer(trading)).toMatchObject(expected)
  // Asks the exchange itself, so an approval that was merely reported to the site would fail here.
  expect(await info.maxBuilderFee({ user, builder })).toBe(40)

  // It is still the same page after another tab.
  await page.getByRole('tab', { name: 'Browser' }).click()
  // Path and query are the same as on the exchange's page, and the site gets connected first. That
  // leaves the origin as the reason for the refusal.
  const other = await openInBrowser(page, 'https://exchange.example/trade?isKelvraBuiltInPerpView=true')
  await connect(page, other)
  await ask(other, checkUser(true))
  expect(await readAnswer(other)).toBe('Unsupported origin: https://exchange.example.')
  await page.getByTestId('browser-bar-home').click()
  await page.getByRole('tab', { name: 'Perps' }).click()
  // Uses the frame found at the start. The approval is known by now, so the answer comes without a
  // confirmation.
  await ask(trading, checkUser(true))
  expect(await readAnswer(trading)).toMatchObject({ isApprovedDone: true })

  // Another site never stands under the exchange's name.
  await trading.evaluate("location.href = 'https://docs.example/'; 1")
  // Once the frame has gone elsewhere, the browser's bar has to appear with the new host in it.
  await page.getByTestId('browser-bar').getByText('docs.example').waitFor()
  expect(errors).toEqual([])
  await close()
})
