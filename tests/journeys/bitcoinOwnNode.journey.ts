/*
 * Walks through the app with a Bitcoin server that it starts itself, and takes numbered
 * screenshots on the way. The server's indexer address is saved as a custom RPC for Bitcoin
 * Testnet, then the app is loaded again and an address is created on that network. The steps build
 * on each other, since the later pages need the saved network.
 */
import { expect, test, afterAll } from 'vitest'
import { startBitcoin } from '../support/startBitcoin'
import { createWallet } from './support/createWallet'
import { openPhone } from './support/openPhone'
import { unlock } from './support/unlock'
import { runApp } from './support/runApp'

/**
 * Without PAGE the spread adds no key at all, so runApp gets an empty object.
 */
const app = await runApp({ ...(process.env.PAGE && { pageDir: process.env.PAGE }) })
const bitcoin = await startBitcoin()
afterAll(() => bitcoin.stop())

test('look', async () => {
  const { page, errors, close } = await openPhone({ url: app.url })
  let n = 0
  // The counter rises with each call, so the eight pictures are n0.png to n7.png, in the order of
  // the steps.
  const shot = () => page.screenshot({ path: `/tmp/b/n${n++}.png` })
  await createWallet(page)
  await page.getByText('100', { exact: true }).waitFor()
  await page.getByRole('button', { name: 'Settings' }).click()
  await page.waitForTimeout(1000)
  await shot()
  await page.getByText('Networks', { exact: true }).click()
  await page.getByText('Custom RPC', { exact: true }).last().click()
  await page.getByRole('button', { name: 'Add custom RPC' }).first().click()
  await page.waitForTimeout(800)
  await shot()
  const dialog = page.getByRole('dialog')
  await page.getByRole('button', { name: 'Select network, Local test chain' }).click()
  await page.waitForTimeout(800)
  await shot()
  await page.getByText('Bitcoin Testnet', { exact: true }).last().click()
  await dialog.getByRole('textbox').last().fill(bitcoin.indexerUrl)
  await page.getByRole('button', { name: 'Save' }).click()
  await page.waitForTimeout(2000)
  await shot()
  // Loading the app anew locks the wallet, so it must be unlocked before the new network can be
  // chosen.
  await page.goto(app.url)
  await unlock(page)
  await page.waitForTimeout(3000)
  await shot()
  await page.getByText('Local test chain').first().click()
  await page.waitForTimeout(1000)
  await shot()
  await page.getByText('Bitcoin Testnet', { exact: true }).last().click()
  await page.getByRole('button', { name: 'Create address' }).click()
  await page.waitForTimeout(4000)
  await shot()
  await page.getByRole('button', { name: 'Send', exact: true }).click()
  await page.waitForTimeout(4000)
  await shot()
  console.log(await page.getByRole('button').allTextContents())
  expect(errors).toEqual([])
  await close()
})
