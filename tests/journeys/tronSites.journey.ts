/*
 * Opens a strict web site in the wallet's browser and uses the Tron library that the wallet puts
 * into it: the site connects, has a message signed and has a payment signed. Each request is
 * started in the site, confirmed on the wallet's page and only then read back. Signatures are
 * checked against the address the site was given, and the chain's record must stay empty.
 */
import type { Frame } from 'playwright-core'
import { Trx } from 'tronweb'
import { expect, test } from 'vitest'
import { evmChain } from '../../device-host/chains/evm/evmChain'
import { createTronChain } from '../support/createTronChain'
import { createWallet } from './support/createWallet'
import { openInBrowser } from './support/openInBrowser'
import { openPhone } from './support/openPhone'
import { runApp } from './support/runApp'
import { runWebSites } from './support/runWebSites'

const tron = createTronChain()
const friend = 'TJRabPrwbZy45sbavfcjinPJC18kjpRTv8'
const app = await runApp({ chains: [evmChain(), tron.row], pageDir: process.env.PAGE_DIR ?? 'dist/page' })
const sites = await runWebSites(() => ({
  // As strict as sites are: no other script runs there.
  headers: { 'content-type': 'text/html', 'content-security-policy': "default-src 'self'" },
  body: '<!doctype html><title>Shop</title><h1>Shop</h1>',
}))

/** The answer can be read once the wallet's page is gone: until then the site stands still. */
const ask = async (site: Frame, call: string) => {
  // The promise is parked on the window, and the closing 1 is what the call returns; otherwise it
  // would wait for an answer that needs a click first. A refusal becomes text, so reading it
  // doesn't throw.
  await site.evaluate(`window.answer = ${call}.catch(String); 1`)
  return { readAnswer: () => site.evaluate<unknown>('answer') }
}
test('a site on Tron gets the chain’s library with the wallet in it, and has it sign', async () => {
  const { page, errors, close } = await openPhone({ url: app.url, sites })
  await createWallet(page)
  await page.getByRole('tab', { name: 'Browser' }).click()
  const site = await openInBrowser(page, 'https://shop.example/')
  const confirm = page.getByTestId('page-footer-confirm')

  const connecting = await ask(site, "tronLink.request({ method: 'tron_requestAccounts' })")
  await confirm.click()
  expect(await connecting.readAnswer()).toMatchObject({ code: 200 })
  // Read after connecting, as the site has no claim to the address before.
  const address = await site.evaluate<string>('tronWeb.defaultAddress.base58')

  const signing = await ask(site, "tronWeb.trx.signMessageV2('Welcome to the shop')")
  await page.getByText('Welcome to the shop').waitFor()
  await confirm.click()
  const signature = String(await signing.readAnswer())
  expect(Trx.verifyMessageV2('Welcome to the shop', signature)).toBe(address)

  // Amounts are in sun, a millionth of a TRX: 1,500,000 are the 1.5 TRX that the wallet shows.
  const transaction = await tron.tronWeb.transactionBuilder.sendTrx(friend, 1_500_000, address)
  const paying = await ask(site, `tronWeb.trx.sign(${JSON.stringify(transaction)})`)
  await page.getByText('-1.5 TRX').waitFor()
  await confirm.click()
  // The id is the hash of the unsigned data, so an equal id means that the wallet signed just what
  // it was given.
  expect(await paying.readAnswer()).toMatchObject({ txID: transaction.txID })
  // The site asked for a signature alone, so nothing may have been sent.
  expect(tron.sent.size).toBe(0)
  expect(errors).toEqual([])
  await close()
})
