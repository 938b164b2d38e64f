import { afterAll, beforeAll, expect, test } from 'vitest'
import { createWallet } from './support/createWallet'
import { closePhones, openPhone } from './support/openPhone'
import { readCode } from './support/readCode'
import { startApp } from './support/startApp'

let app: Awaited<ReturnType<typeof startApp>>
beforeAll(async () => {
  app = await startApp()
})
afterAll(async () => {
  await closePhones()
  await app.stop()
})

test('the address on the screen is the one in its code and the one that is copied', async () => {
  const { page, errors, close } = await openPhone({
    url: app.url,
    permissions: ['clipboard-read', 'clipboard-write'],
  })
  await createWallet(page)
  await page.getByText('100', { exact: true }).waitFor()

  await page.getByRole('button', { name: 'Receive' }).click()
  await page.getByRole('button', { name: 'Receive from another wallet' }).click()
  const shown = await page.getByText(/^0x[0-9a-f]{40}$/i).textContent()
  // With the picture that lies on it.
  const code = page.getByRole('img', { name: 'QR code' }).locator('..')
  expect(await readCode({ page, code })).toBe(shown)
  await page.getByRole('button', { name: 'Copy address' }).last().click()
  await page.getByText('Copied').waitFor()
  expect(await page.evaluate(() => navigator.clipboard.readText())).toBe(shown)
  expect(errors).toEqual([])
  await close()
})

test('a wallet without a backup offers one in place of sending and receiving', async () => {
  const { page, errors, close } = await openPhone({ url: app.url })
  await createWallet(page, { isBackedUp: false })
  await page.getByText('Back up your wallet').waitFor()
  expect(await page.getByRole('button', { name: /^(Send|Receive|Copy address)$/ }).count()).toBe(0)

  await page.getByText('100', { exact: true }).waitFor()
  await page.getByRole('button', { name: 'Hide amounts' }).click()
  await page.getByText('100', { exact: true }).waitFor({ state: 'detached' })
  await page.getByRole('tab', { name: 'History' }).click()
  await page.getByText('Receive', { exact: true }).waitFor()
  expect(await page.getByText('100').count()).toBe(0)
  expect(errors).toEqual([])
  await close()
})
