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
  await page.waitForTimeout(6000)
  await shot('3')
  console.log(await page.getByRole('button').allTextContents())
  expect(errors).toEqual([])
  await close()
})
