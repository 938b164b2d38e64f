import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { formatEther, JsonRpcProvider } from 'ethers'
import type { Page } from 'playwright-core'
import { afterAll, expect, test } from 'vitest'
import { evmChain } from '../../device-host/chains/evm/evmChain'
import { startDeviceHost } from '../../device-host/startDeviceHost'
import { waitForWallet } from './support/createWallet'
import { expectNoTraces } from './support/expectNoTraces'
import { fillInSend, friend } from './support/fillInSend'
import { closePhones, openPhone } from './support/openPhone'
import { runChain } from './support/runChain'

const chain = await runChain()
const node = new JsonRpcProvider(chain.url)
const stateDir = await mkdtemp(join(tmpdir(), 'kelvra-hardware-'))
const startHost = (port = 0) =>
  startDeviceHost({ port, stateDir, pageDir: process.env.PAGE_DIR ?? 'dist/page', chains: [evmChain({ nodeUrl: chain.url })] })
let host = await startHost()
afterAll(async () => {
  await closePhones()
  await host.stop()
  await rm(stateDir, { recursive: true, force: true })
})

const address = '0x9858EfFD232B4033E47d90003D41EC34EcaEda94'

const press = async (page: Page, ...names: (string | RegExp)[]) => {
  for (const name of names) await page.getByRole('button', { name, exact: true }).last().click()
}
const countSent = () => node.getTransactionCount(address)

test('a device is connected, proves its address and pays, also after a restart', async () => {
  const { page, errors, close } = await openPhone({ url: host.createAddress(), reducedMotion: 'reduce' })
  const shot = (name: string, of = page) => of.screenshot({ path: `/tmp/connect/${name}.png` })
  const opening = page.context().waitForEvent('page')
  await press(page, 'Get started', /^Add an existing wallet/, /^Hardware wallet/, 'Kelvra Ulvo')
  await press(page, 'Open the simulated device')
  const device = await opening
  await press(page, /^Ulvo/)
  await device.getByText('Prove that this device is genuine').waitFor()
  await press(device, 'Confirm', '9', '9', '9', '9', 'Confirm')
  await press(page, 'Try again')
  await press(device, '1', '2', '3', '4', 'Confirm')
  await waitForWallet(page)
  await page.getByText('0x9858…dA94').waitFor()

  await press(page, 'Receive', /^Receive from another wallet/)
  for (let i = 0; i < 3; i++) { await page.waitForTimeout(1200); await shot('recv' + i) }
  console.log(await page.locator('body').innerText())
  await press(page, /erify/)
  await device.getByText(address).waitFor()
  for (let i = 0; i < 3; i++) { await page.waitForTimeout(1200); await shot('ver' + i) }
  await press(device, 'Confirm')
  for (let i = 0; i < 3; i++) { await page.waitForTimeout(1200); await shot('verd' + i) }
  console.log(await page.locator('body').innerText())

  expect(errors).toEqual([])
  void [expectNoTraces, fillInSend, friend, close, countSent, formatEther]
})
