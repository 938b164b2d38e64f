/*
 * Connects a site in a separate tab to the wallet by a WalletConnect link, then signs in, pays,
 * changes account and network from either side, restarts both and disconnects. Requests start in
 * the site and are approved in the wallet, and what the site then displays proves that the answer
 * came through. The steps build on one another: the account and network chosen late in the test
 * are those that must still hold after the restart.
 */
import { testSitePath } from '@platform/ports/hostProtocol'
import { expect, test } from 'vitest'
import type {} from './sites/libraries/SiteLibrary'
import { createWallet, passcode } from './support/createWallet'
import { openPhone } from './support/openPhone'
import { openWindow } from './support/openWindow'
import { runApp } from './support/runApp'
import { runChain } from './support/runChain'

const secondChain = await runChain({ chainId: 5151 })
const app = await runApp()

test('a site in its own tab connects by a link, signs and pays, and both go on after a restart', async () => {
  const { page } = await openPhone({ url: app.url })
  const press = (name: string) => page.getByRole('button', { name, exact: true }).click()
  await createWallet(page)
  await page
    .getByRole('button', { name: /Account 1/ })
    .first()
    .click()
  await press('Add account')
  await page.getByText('Account 2').waitFor()
  await page.goBack()

  const site = await openWindow(page)
  // The same server under another host name is another origin, so the site shares no storage with
  // the wallet.
  await site.goto(app.url.replace('localhost', '127.0.0.1') + testSitePath)
  const ask = (name: string) => site.getByRole('button', { name }).click()
  const hear = (text: string | RegExp) => site.getByText(text).waitFor()
  await ask('Connect WalletConnect')
  const link = await site.getByLabel('Connection link').inputValue()

  await page.bringToFront()
  await page.getByRole('tab', { name: 'Browser' }).click()
  await page.getByTestId('browser-home-search').click()
  await page.getByTestId('explore-search-input').fill(link)
  await page.getByTestId('wallet-connect-link').click()
  await press('Approve')
  await hear('100 test coins')

  const toldOf = (text: string) => page.getByText(text, { exact: true }).waitFor()
  await toldOf('Connected')

  await ask('Sign in')
  await page.getByText('Nobody confirms that the real site asks for this').waitFor()
  // The wallet can't vouch for the site's address, so the risk has to be accepted before
  // confirming.
  await page.getByRole('checkbox', { name: 'Continue at my own risk' }).click()
  await press('Confirm')
  await hear('You are signed in')
  await ask('Pay 0.1')
  await press('Confirm')
  await hear('0.1 test coins arrived')

  // The client's own reader of messages would hold the page up for minutes.
  const answer = await site.evaluate(async () => {
    // The listener is added before the request goes out, as a provider announces itself in direct
    // reply and would otherwise be missed.
    const provider = await new Promise<NonNullable<typeof window.ethereum>>((resolve) => {
      window.addEventListener('eip6963:announceProvider', (event) =>
        resolve((event as CustomEvent<{ provider: NonNullable<typeof window.ethereum> }>).detail.provider),
      )
      window.dispatchEvent(new Event('eip6963:requestProvider'))
    })
    const asked = provider.request({ method: 'eth_getBalance', params: ['1'.repeat(300_000)] })
    // The answer is reduced to text, which can leave the page; any rejection counts as refused.
    return asked.then(String, () => 'refused')
  })
  expect(answer).toBe('refused')

  await page.getByTestId('dashboard-connected-sites').click()
  // Chooses in the wallet, not in the site: the current account or network is the button, and the
  // last match is the entry in the list just opened.
  const choose = async (what: RegExp, next: string) => {
    await page.getByTestId('connected-site').getByRole('button', { name: what }).click()
    await page.getByText(next).last().click()
  }
  await choose(/Account 1/, 'Account 2')
  await hear('Your wallet now shares')
  await site.evaluate((node) => {
    const chain = {
      chainId: '0x141f',
      chainName: 'Second chain',
      nativeCurrency: { name: 'Coin', symbol: 'COIN', decimals: 18 },
      rpcUrls: [node],
    }
    window.addEventListener('eip6963:announceProvider', (event) => {
      const { provider } = (event as CustomEvent<{ provider: NonNullable<typeof window.ethereum> }>).detail
      // Not awaited: the request ends only with the approval below, which can't be clicked while
      // this call is still running. 0x141f is 5151, the id of the second chain.
      void provider.request({ method: 'wallet_addEthereumChain', params: [chain] })
    })
    window.dispatchEvent(new Event('eip6963:requestProvider'))
  }, secondChain.url)
  await press('Approve')
  await hear('Your wallet is now on network 5151.')
  await ask('Switch to Local test chain')
  await hear('Your wallet is now on Local test chain.')
  await choose(/Local test chain/, 'Second chain')
  await hear('Your wallet is now on network 5151.')
  await choose(/Second chain/, 'Local test chain')
  await hear('Your wallet is now on Local test chain.')

  await Promise.all([page.reload(), site.reload()])
  // Zero instead of the earlier 100 shows that the second account is still the one shared.
  await hear('0 test coins')
  await page.getByText('Enter your passcode').waitFor()
  // Asked while the wallet is still locked: the request has to outlast the unlocking and come up
  // afterwards.
  await ask('Sign message')
  await page.keyboard.type(passcode)
  await press('Confirm')
  await hear('Signed')
  await ask('Disconnect')
  await hear('Your wallet has disconnected')
})
