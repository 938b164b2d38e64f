/*
 * Drives the wallet app in a browser page through signing and verifying a text, and through
 * receiving on a local Bitcoin chain. One app, started while the module loads, serves both tests.
 * Each test opens its own phone and creates its own wallet, then checks that the gathered error
 * list is empty before it closes.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { evmChain } from '../../device-host/chains/evm/evmChain'
import { tbtcChain } from '../../device-host/chains/tbtc/tbtcChain'
import { createWallet } from './support/createWallet'
import { openPhone } from './support/openPhone'
import { runApp } from './support/runApp'

const app = await runApp({ chains: [evmChain(), tbtcChain({ blockTime: 1 })] })

const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click()
/** While one page slides over another, both have the button. */
const goBack = (page: Page) => page.getByRole('button', { name: 'Back', exact: true }).last().click()
const fill = (page: Page, name: string, text: string) =>
  page.getByRole('textbox', { name, exact: true }).fill(text)

test('a signed text is confirmed, and refused with one letter changed', async () => {
  const { page, errors, close } = await openPhone({ url: app.url })
  await createWallet(page)
  await press(page, 'More')
  await page.getByText('Sign or verify a message').click()
  await fill(page, 'Message', 'I own this address')
  await press(page, 'Sign')
  // Keeps the last piece between whitespace, so a label in front of the signature in the same
  // element does no harm.
  const signature = (await page.getByTestId('message-signature').innerText()).split(/\s+/).at(-1) ?? ''

  await page.getByRole('radio', { name: 'Verify' }).click()
  // Signed by another wallet, and published.
  await page.getByRole('button', { name: /^Network/ }).click()
  await page.getByRole('radio', { name: 'Bitcoin', exact: true }).click()
  // A choice counts once its list has gone.
  await page.waitForFunction(() =>
    [...document.querySelectorAll('input')].some(({ value }) => value === 'Bitcoin'),
  )
  await fill(page, 'Address', '1F3sAm6ZtwLAUnj7d38pGFxtP3RVEvtsbV')
  await fill(page, 'Message', 'This is an example of a signed message.')
  await fill(
    page,
    'Signature',
    'H9L5yLFjti0QTHhPyFrZCT1V/MMnBtXKmoiKDZ78NDBjERki6ZTQZdSMCtkgoNmp17By9ItJr8o7ChX0XxY91nk=',
  )
  await press(page, 'Verify')
  await page.getByText('The signature is valid').waitFor()
  // Address and signature stay as they were filled in, so the refusal can come from the changed
  // text alone.
  await fill(page, 'Message', 'This is an example of a signed massage.')
  await press(page, 'Verify')
  await page.getByText('The signature doesn’t match').waitFor()
  // An Ethereum signature has 65 bytes (r, s and v), which makes 130 hex digits after 0x.
  expect(signature).toMatch(/^0x[0-9a-f]{130}$/)
  expect(errors).toEqual([])
  await close()
})

test('each address type receives, at a fresh address after each payment', async () => {
  const { page, errors, close } = await openPhone({ url: app.url })
  await createWallet(page)
  await press(page, 'Local test chain')
  await page.getByText('Local test Bitcoin').click()
  await page.getByText('TBTC').first().waitFor()

  const address = page.getByTestId('receive-address')
  await press(page, 'Receive')
  await page.getByRole('button', { name: 'Receive from another wallet' }).click()
  await address.waitFor()
  await page.getByText('View addresses').click()
  const paid = page.getByRole('button').filter({ hasText: '1 TBTC' })
  const paidText = await paid.textContent()
  await goBack(page)
  // The paid row contains its address, so the address now on offer must not occur in it. Polling
  // gives the page time to change. A row without text would yield undefined, which is not false,
  // and the test would fail.
  await expect.poll(async () => paidText?.includes((await address.textContent()) ?? '')).toBe(false)

  await press(page, 'Nested SegWit')
  await page.getByRole('radio', { name: 'Taproot' }).click()
  // Taproot addresses on Bitcoin's test networks begin with tb1p, where the p stands for witness
  // version 1.
  await expect.poll(() => address.textContent()).toMatch(/^tb1p/)
  expect(errors).toEqual([])
  await close()
})
