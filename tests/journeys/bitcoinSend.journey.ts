import { expect, test } from 'vitest'
import { evmChain } from '../../device-host/chains/evm/evmChain'
import { tbtcChain } from '../../device-host/chains/tbtc/tbtcChain'
import { createWallet } from './support/createWallet'
import { openPhone } from './support/openPhone'
import { runApp } from './support/runApp'

const app = await runApp({ chains: [evmChain(), tbtcChain({ blockTime: 2 })], ...(process.env.PAGE && { pageDir: process.env.PAGE }) })

test('look', async () => {
  const { page, errors, close } = await openPhone({ url: app.url })
  const shot = (name: string) => page.screenshot({ path: `/tmp/b/${name}.png` })
  await createWallet(page)
  await page.getByText('100', { exact: true }).waitFor()
  await shot('1')
  await page.getByText('Local test chain').first().click()
  await page.waitForTimeout(1500)
  await shot('2')
  await page.getByText('Local test Bitcoin').first().click()
  await page.getByRole('button', { name: 'Create address' }).click()
  await page.waitForTimeout(1500)
  await shot('3')
  await page.keyboard.type('123456')
  await page.getByText('TBTC').first().waitFor()
  await page.getByRole('button', { name: 'Send', exact: true }).click()
  await page.getByRole('textbox', { name: 'Recipient' }).fill('mipcBbFg9gMiCh81Kj8tqqdgoZub1ZJRfn')
  await page.getByRole('textbox', { name: 'Amount' }).fill('0.3')
  await page.waitForTimeout(1500)
  await shot('4')
  await page.getByRole('button', { name: 'Next', exact: true }).click()
  await page.waitForTimeout(3000)
  await shot('5')
  await page.getByRole('button', { name: 'Normal' }).click()
  await page.waitForTimeout(1000)
  await shot('6')
  await page.getByText('Custom').click()
  await page.waitForTimeout(500)
  await page.getByRole('textbox').last().fill('1.5')
  await page.waitForTimeout(1000)
  await shot('7')
  console.log(await page.getByRole('button').allTextContents())
  expect(errors).toEqual([])
  await close()
})
