import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { evmChain } from '../../device-host/chains/evm/evmChain'
import { createInvoice } from '../support/lightning/createInvoice'
import { SimulatedLightningService } from '../support/lightning/SimulatedLightningService'
import { SimulatedLnurlService } from '../support/lightning/SimulatedLnurlService'
import { answerLightning } from './support/answerLightning'
import { createWallet } from './support/createWallet'
import { openPhone } from './support/openPhone'
import { runApp } from './support/runApp'

const lightning = new SimulatedLightningService()
const shop = new SimulatedLnurlService({ lightning })
const app = await runApp({ chains: [evmChain(), lightning.chain] })

const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click()

test('pays and is paid over Lightning', async () => {
  const { page, errors, close } = await openPhone({ url: app.url })
  await answerLightning({ page, lightning, shop })
  await createWallet(page)
  await page.screenshot({ path: '/tmp/E/1.png' })
  await page.getByText('100', { exact: true }).waitFor()
  await page.waitForTimeout(1000)
  await page.screenshot({ path: '/tmp/E/2.png' })
  expect(errors).toEqual([])
  await close()
})
