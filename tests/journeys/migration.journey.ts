import { readFile } from 'node:fs/promises'
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { setPasscode } from './support/createWallet'
import { openPhone } from './support/openPhone'
import { runApp } from './support/runApp'
import { turnOnDeveloperMode } from './support/turnOnDeveloperMode'
import { unlock } from './support/unlock'

const app = await runApp()

const press = (page: Page, name: string | RegExp) => page.getByRole('button', { name }).click()

const exportFile = async (page: Page, at: number) => {
  const [download] = await Promise.all([
    page.waitForEvent('download'),
    page.getByRole('button', { name: 'Export', exact: true }).nth(at).click(),
  ])
  return [download.suggestedFilename(), await readFile(await download.path(), 'utf8')]
}

test('wallets of the previous version move over, from under a password that is too short today', async () => {
  const { page, errors, close } = await openPhone({ url: app.url })
  await page.getByRole('button', { name: 'Get started' }).waitFor()
  await turnOnDeveloperMode(page)
  await page.goto(new URL('/gallery/Send', app.url).href)
  await page.getByRole('textbox', { name: 'Old password' }).fill('short')
  await Promise.all([page.waitForEvent('load'), press(page, 'Write sample data')])

  await page.goto(app.url)
  await press(page, 'Move wallets')
  await page.locator('input[aria-label="Enter v4 password"]').fill('short')
  await press(page, 'Confirm')
  await page.getByRole('button', { name: 'Old wallet' }).waitFor()
  await press(page, 'Continue')
  await press(page, 'Confirm')
  await setPasscode(page)
  await page.getByText('Your wallets are here').waitFor()
  await press(page, 'Done')
  await page.getByText('0xf39F').waitFor()

  await page.reload()
  await unlock(page)
  await page.getByText('Old savings').waitFor()
  await press(page, 'Settings')
  await press(page, /^Networks/)
  await press(page, /^Export network settings/)
  expect(await exportFile(page, 0)).toEqual([
    'networks_and_tokens.txt',
    'Network: Old test network\r\nRPC URL: https://node.example/rpc\r\nChain ID: 31999\r\nSymbol: OLD\r\nBlockchain Explore URL: https://explorer.example\r\nToken contract: 0x5FbDB2315678afecb367f032d93F642f64180aa3\r\n',
  ])
  expect(await exportFile(page, 1)).toEqual([
    'rpc_urls.txt',
    'Ethereum\r\nhttps://first.example/rpc\r\nhttps://second.example/rpc\r\n--\r\nevm--4242\r\nhttps://third.example/rpc',
  ])
  expect(errors).toEqual([])
  await close()
})
