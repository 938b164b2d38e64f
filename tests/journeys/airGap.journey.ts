/*
 * Plays a whole air-gapped exchange between two browser windows, the wallet and a simulated
 * signing device, each reading the codes that the other displays. The device is first connected as
 * a wallet, then approves a payment, then signs typed data that a web site asked for. Each request
 * goes from page to device through agree, and the answer comes back through scanAnswer, so the two
 * have to alternate. A stale answer and a wrong passphrase are tried along the way and must be
 * refused.
 */
import { verifyTypedData } from 'ethers'
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { askFromSite } from './support/askFromSite'
import { waitForWallet } from './support/createWallet'
import { fillInSend, friend } from './support/fillInSend'
import { openInBrowser } from './support/openInBrowser'
import { openPhone } from './support/openPhone'
import { runApp } from './support/runApp'
import { runWebSites } from './support/runWebSites'

const app = await runApp({ blockTime: 1 })
const sites = await runWebSites()

const address = '0x9858EfFD232B4033E47d90003D41EC34EcaEda94'
/**
 * Kept without EIP712Domain, because ethers derives that type from the domain when it verifies.
 * The JSON for the site's request has to spell it out, so it is added there.
 */
const types = { Order: [{ name: 'lines', type: 'string[]' }] }
const domain = { name: 'Shop' }
const order = { lines: Array.from({ length: 60 }, (_, at) => `Line ${at} of a long order`) }
const typedData = JSON.stringify({
  types: { EIP712Domain: [{ name: 'name', type: 'string' }], ...types },
  primaryType: 'Order',
  domain,
  message: order,
})

/**
 * Presses run strictly in the order given. Where several buttons share a name, the last in the
 * document is taken; exact has no effect on patterns.
 */
const press = async (page: Page, ...names: (string | RegExp)[]) => {
  for (const name of names) await page.getByRole('button', { name, exact: true }).last().click()
}

test('a device is connected, pays and signs typed data by codes, each window looking at the other', async () => {
  // Part of both windows' titles: none sees itself.
  const { page, errors, close } = await openPhone({
    url: app.url,
    sites,
    pageTitle: 'Kelvra',
    reducedMotion: 'reduce',
  })
  const scanAnswer = () => press(page, 'Scan the answer', 'Use another window as the camera')

  await press(page, 'Get started', /^Add an existing wallet/, /^Connect with QR codes/)
  // The wait begins before the press, or a window that opens quickly would be missed.
  const opening = page.context().waitForEvent('page')
  await press(page, 'Open the simulated device')
  const device = await opening
  await press(device, 'Connect a wallet')
  await press(page, 'Scan QR code', 'Use another window as the camera')
  await waitForWallet(page)
  // The way forward leads to the pages of before, but not to a set-up that is over.
  for (let step = 0; step < 6; step++) await page.goForward()
  await page.getByText('Send', { exact: true }).waitFor()
  await press(device, 'Confirm')

  await page.getByText('0x9858…da94').waitFor()
  await fillInSend(page, { amount: '1' })
  await press(page, 'Next', 'Confirm')
  const agree = async (text: string) => {
    await press(device, 'Look at another window')
    await device.getByText(text).waitFor()
    await press(device, 'Confirm')
  }
  await agree(friend)
  // The next request is another one, and the device still answers the first.
  await press(page, 'Cancel', 'Confirm')
  // The page now shows a new request while the device displays its answer to the cancelled one, so
  // this scan has to fail.
  await scanAnswer()
  await page.getByText('Invalid QR code').waitFor()
  await press(page, 'Confirm')
  await press(device, 'Confirm')
  await agree(friend)
  await scanAnswer()
  await page.getByText('Success', { exact: true }).waitFor()
  await press(page, 'Close')

  await page.getByRole('tab', { name: 'Browser' }).click()
  const site = await openInBrowser(page, 'https://shop.example/')
  // The site's request stays open while the wallet asks; its answer is read only after the
  // approval.
  const connecting = await askFromSite(site, 'eth_requestAccounts')
  await press(page, 'Approve')
  expect(await connecting.readAnswer()).toEqual([address])
  const signing = await askFromSite(site, 'eth_signTypedData_v4', [address, typedData])
  await page.getByRole('checkbox').click()
  await press(page, 'Confirm')
  const passphrase = device.getByRole('textbox', { name: 'Passphrase' })
  // A passphrase makes the device derive other keys, so the very same request now belongs to a
  // wallet that it doesn't hold.
  await passphrase.fill('hidden')
  await press(device, 'Look at another window')
  await device.getByText('The request is for another wallet').waitFor()
  await passphrase.fill('')
  await agree('Line 59 of a long order')
  await scanAnswer()
  // The signer is recovered from the signature and the original order, so a change to any line on
  // the way would yield another address.
  expect(verifyTypedData(domain, types, order, String(await signing.readAnswer()))).toBe(address)
  expect(errors).toEqual([])
  await close()
}, 240_000)
