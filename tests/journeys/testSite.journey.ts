import { testSitePath } from '@platform/ports/hostProtocol'
import { expect, test } from 'vitest'
import { places } from '../../device-host/chains/evm/exchange/places'
import type {} from './sites/libraries/SiteLibrary'
import { askFromSite } from './support/askFromSite'
import { createWallet } from './support/createWallet'
import { openPhone } from './support/openPhone'
import { findFrame } from './support/openSite'
import { runApp } from './support/runApp'
import { runChain } from './support/runChain'
import { seeAbove } from './support/seeAbove'

const secondChain = await runChain({ chainId: 5151 })
const app = await runApp({ hasExchange: true })

test('a user connects, signs and pays on the test site, and gives it another account and network', async () => {
  const { page, errors } = await openPhone({ url: app.url, sites: { browserSettings: [] } })
  const press = (name: string | RegExp) => page.getByRole('button', { name, exact: true }).click()
  await createWallet(page)
  await page
    .getByRole('button', { name: /Account 1/ })
    .first()
    .click()
  await press('Add account')
  await page.getByText('Account 2').waitFor()
  await page.goBack()

  // Its chart is a frame, too, and there before the first site.
  await page.getByRole('tab', { name: 'Market' }).click()
  await page.getByRole('row', { name: /^tGOLD/ }).click()
  await page.frameLocator('iframe[title="tGOLD"]').getByRole('radio', { name: '4h' }).waitFor()
  await page.getByRole('tab', { name: 'Browser' }).click()
  await page.getByTestId('dashboard-trending').getByText('Test site').click()
  const site = await findFrame(page, app.url.replace('localhost', '127.0.0.1') + testSitePath)
  const ask = (name: string) => site.getByRole('button', { name }).click()
  const hear = (text: string | RegExp) => site.getByText(text).waitFor()

  await ask('Connect Kelvra')
  await press('Cancel')
  await hear('You declined')
  await ask('Connect Kelvra')
  await press('Approve')
  await hear('100 test coins')

  await ask('Sign in')
  await press('Confirm')
  await hear('You are signed in')
  await ask('Sign order')
  await page.getByRole('checkbox', { name: 'Continue at my own risk' }).click()
  await press('Confirm')
  await hear('Your order is signed')
  await ask('Pay 0.1')
  await press('Confirm')
  await hear('0.1 test coins arrived')
  await hear(/^99\.\d+ test coins$/)

  // What it lets somebody take is in sight on a small phone, too.
  await page.setViewportSize({ width: 320, height: 568 })
  const accounts = await askFromSite(site, 'eth_accounts')
  const [owner] = (await accounts.readAnswer()) as string[]
  const permit = {
    domain: { name: 'Test dollar', chainId: 31337, verifyingContract: places.dollar },
    primaryType: 'Permit',
    types: {
      Permit: [
        { name: 'spender', type: 'address' },
        { name: 'value', type: 'uint256' },
      ],
    },
    message: { spender: places.harbour.router, value: '5000000000000000000' },
  }
  await askFromSite(site, 'eth_signTypedData_v4', [owner, permit])
  await seeAbove({ text: page.getByText('5 tUSD', { exact: true }), button: page.getByRole('checkbox') })
  await press('Cancel')
  await page.setViewportSize({ width: 390, height: 844 })

  await page.getByTestId('browser-account-trigger').click()
  await page.getByText('Account 2').click()
  await hear('Your wallet now shares')
  await site.evaluate((node) => {
    const chain = {
      chainId: '0x141f',
      chainName: 'Second chain',
      nativeCurrency: { name: 'Coin', symbol: 'COIN', decimals: 18 },
      rpcUrls: [node],
    }
    void window.ethereum?.request({ method: 'wallet_addEthereumChain', params: [chain] })
  }, secondChain.url)
  await press('Approve')
  await hear('Your wallet is on network 5151. This site takes test coins only.')
  await ask('Switch to Local test chain')
  await hear('Your wallet is now on Local test chain.')
  await press('Local test chain')
  await page.getByTestId('select-item-evm--5151').click()
  await hear('Your wallet is now on network 5151.')

  await ask('Disconnect')
  await hear('Your wallet has disconnected from this site.')
  await page.getByTestId('browser-account-trigger').waitFor({ state: 'detached' })
  expect(errors).toEqual([])
})
