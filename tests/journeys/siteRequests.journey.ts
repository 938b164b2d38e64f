/*
 * Plays one site through a whole round of wallet requests, in a single browser page and in a fixed
 * order. Each request goes out through `ask`, the wallet's page is then read and confirmed or
 * left, and `readAnswer` gives the result or, after a refusal, its code. Later steps lean on
 * earlier ones: the address from connecting goes into the signing requests, and the permit's
 * signature is checked against it. Page errors gather all along and are checked once at the end.
 */
import { verifyTypedData } from 'ethers'
import type { Route } from 'playwright-core'
import { expect, test } from 'vitest'
import { askFromSite } from './support/askFromSite'
import { createWallet } from './support/createWallet'
import { friend } from './support/fillInSend'
import { openInBrowser } from './support/openInBrowser'
import { openPhone } from './support/openPhone'
import { runApp } from './support/runApp'
import { runWebSites } from './support/runWebSites'

const app = await runApp({ blockTime: 1 })
// A frame without scripts can't be stopped, and mustn't cost the site its answers.
const frame = '<iframe sandbox srcdoc="Our terms"></iframe>'
/**
 * The callback reads `sites` while `sites` is still being set, which works only because it runs
 * once a page is asked for, after the await has ended.
 */
const sites = await runWebSites((request) => {
  const page = sites.usualPage(request)
  return { ...page, body: `${page.body}${frame}` }
})

const domain = { name: 'Shop', chainId: 1 }
const types = { Permit: [{ name: 'text', type: 'string' }] }
const message = { text: 'All that I have' }

test('a site connects, has data signed and is paid, and hears each refusal', async () => {
  const { page, errors } = await openPhone({ url: app.url, sites })
  await createWallet(page)
  await page.getByRole('tab', { name: 'Browser' }).click()
  // Sixty letters stay within the 63 that DNS allows one label, so the name is valid, yet far too
  // wide for the window of 195 pixels set below.
  const name = `${'x'.repeat(60)}.shop.example`
  const site = await openInBrowser(page, `https://${name}/`)
  // A video in a window of its own would lie over what the wallet shows.
  expect(await site.evaluate("document.featurePolicy.allowsFeature('picture-in-picture')")).toBe(false)
  const confirm = page.getByTestId('page-footer-confirm')
  const ask = (method: string, params?: unknown) => askFromSite(site, method, params)

  // A site chooses its name, which must not hide what it asks.
  await page.setViewportSize({ width: 195, height: 422 })
  const connecting = await ask('eth_requestAccounts')
  const top = page.getByText(name, { exact: true }).last()
  await page.getByText('Ask you to approve').last().scrollIntoViewIfNeeded()
  // Measured from the top of the window: below zero, the name has scrolled away with the rest
  // instead of staying over it.
  expect((await top.boundingBox())?.y).toBeLessThan(0)
  await confirm.click()
  const [address] = (await connecting.readAnswer()) as string[]

  const permit = await ask('eth_signTypedData_v4', [
    address,
    { domain, types, primaryType: 'Permit', message },
  ])
  // One message earns two warnings, and confirming stays disabled until the box is ticked.
  await page.getByText('another network').waitFor()
  await page.getByText('control of your funds').waitFor()
  expect(await confirm.getAttribute('aria-disabled')).toBe('true')
  await page.getByRole('checkbox').click()
  await page.getByRole('button', { name: 'Read on' }).waitFor()
  // Measured once, so that all ten taps fall on the same spot, half a second apart, even if the
  // button moves. The click on Confirm after them finds its button only if no tap has signed
  // already.
  const button = await confirm.boundingBox()
  // Who taps on to read the warnings agrees to nothing.
  for (let taps = 0; button && taps < 10; taps++) {
    await page.mouse.click(button.x + button.width / 2, button.y + button.height / 2)
    await page.waitForTimeout(500)
  }
  await page.getByRole('button', { name: 'Confirm' }).click()
  await page.setViewportSize({ width: 390, height: 844 })
  // The library recovers the signer's address in checksummed letters, so the wallet has to give
  // `address` in that form, too.
  expect(verifyTypedData(domain, types, message, String(await permit.readAnswer()))).toBe(address)

  const signIn = await ask('personal_sign', [
    `bank.example wants you to sign in with your Ethereum account:\n${address}`,
    address,
  ])
  await page.getByText('another site asks for it').waitFor()
  expect(await confirm.getAttribute('aria-disabled')).toBe('true')
  // Going back counts as refusing: 4001 is the code of EIP-1193 for a request that the user
  // rejected.
  await page.goBack()
  expect(await signIn.readAnswer()).toBe(4001)

  // The value is 10^18 wei, one whole coin.
  const payment = await ask('eth_sendTransaction', [{ to: friend, value: '0xde0b6b3a7640000' }])
  await page.getByText('shop.example').last().waitFor()
  await confirm.click()
  const txid = await payment.readAnswer()
  // The receipt is null until a block holds the payment, hence the polling.
  const readReceipt = async () =>
    (await ask('eth_getTransactionReceipt', [txid])).readAnswer() as Promise<{ status: string } | null>
  await expect.poll(readReceipt).toMatchObject({ status: '0x1', to: friend.toLowerCase() })

  // Who leaves before it is paid refuses it, and isn't told that it goes on.
  const holdUp = (route: Route) => page.waitForTimeout(2000).then(() => route.continue())
  // Two seconds leave time to press Close during the check; `times: 1` lets later payments pass at
  // full speed.
  await page.route('**/pre-send-transaction', holdUp, { times: 1 })
  const left = await ask('eth_sendTransaction', [{ to: friend, value: '0x2' }])
  // Listening starts before the tap, or the request could go by unnoticed.
  const checking = page.waitForRequest('**/pre-send-transaction')
  await confirm.click()
  await checking
  await page.getByRole('button', { name: 'Close', exact: true }).last().click()
  expect(await left.readAnswer()).toBe(4001)
  await page.getByText('Nothing was sent').waitFor()
  expect(await page.getByText('This is still being sent').count()).toBe(0)

  // Differs from the known address in eight digits only, so that both ends still look right. Lower
  // case comes first because `replace` minds the case.
  const thief = friend.toLowerCase().replace('51812dc3', '00000000')
  const misdirected = await ask('eth_sendTransaction', [{ to: thief, value: '0x1' }])
  await page.getByText(`This isn’t ${friend}, which you know`).waitFor()
  await page.goBack()
  expect(await misdirected.readAnswer()).toBe(4001)

  // An answered request isn't asked again.
  await page.goForward()
  // Absence can't be waited for, so the page gets a moment in which to appear wrongly.
  await page.waitForTimeout(500)
  expect(await confirm.count()).toBe(0)
  expect(errors).toEqual([])
})
