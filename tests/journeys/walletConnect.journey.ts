import { testSitePath } from '@platform/ports/hostProtocol'
import { test } from 'vitest'
import { createWallet, passcode } from './support/createWallet'
import { openPhone } from './support/openPhone'
import { runApp } from './support/runApp'

const app = await runApp(process.env.PAGE_DIR ? { pageDir: process.env.PAGE_DIR } : {})

test('a site in its own tab connects by a link, signs and pays, and both go on after a restart', async () => {
  const { page } = await openPhone({ url: app.url })
  const press = (name: string) => page.getByRole('button', { name, exact: true }).click()
  await createWallet(page)

  const site = await page.context().newPage()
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
  await press('Confirm')
  await hear('You are signed in')
  await ask('Pay 0.1')
  await press('Confirm')
  await hear('0.1 test coins arrived')

  await Promise.all([page.reload(), site.reload()])
  await hear(/^99\.\d+ test coins$/)
  await page.getByText('Enter your passcode').waitFor()
  await ask('Sign message')
  await page.keyboard.type(passcode)
  await press('Confirm')
  await hear('Signed')
  await ask('Disconnect')
  await hear('Your wallet has disconnected')
})
