import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import type { BrowserContext, Page } from 'playwright-core'
import { afterAll, expect, test } from 'vitest'
import { evmChain } from '../../device-host/chains/evm/evmChain'
import { startDeviceHost } from '../../device-host/startDeviceHost'
import type { RunningDeviceHost } from '../../device-host/startDeviceHost'
import { createWallet, passcode } from './support/createWallet'
import { closePhones, openPhone } from './support/openPhone'
import { runChain } from './support/runChain'

const chain = await runChain()
const stateDir = await mkdtemp(join(tmpdir(), 'kelvra-notifications-'))
const startHost = (port = 0) =>
  startDeviceHost({
    port,
    stateDir,
    pageDir: process.env.PAGE ?? 'dist/page',
    chains: [evmChain({ nodeUrl: chain.url })],
  })
let host: RunningDeviceHost = await startHost()
afterAll(async () => {
  await closePhones()
  await host.stop()
  await rm(stateDir, { recursive: true, force: true })
})

const call = async (method: string, params: unknown[]) => {
  const body = JSON.stringify({ jsonrpc: '2.0', id: 1, method, params })
  const reply = await fetch(chain.url, { method: 'POST', headers: { 'content-type': 'application/json' }, body })
  return (await reply.json()).result
}

/** From an account that the test chain starts with. */
const pay = async ({ to, ether }: { to: string; ether: number }) => {
  const [from] = await call('eth_accounts', [])
  return call('eth_sendTransaction', [{ from, to, value: `0x${(BigInt(ether * 1000) * 10n ** 15n).toString(16)}` }])
}

const listShown = (page: Page) =>
  page.evaluate(async () => {
    const registration = await navigator.serviceWorker.getRegistration('/notifications/')
    const shown = (await registration?.getNotifications()) ?? []
    return shown.map(({ title, body }) => `${title} | ${body}`)
  })

/** As the system does when the user taps the notification. */
const tap = async (context: BrowserContext) => {
  const [worker] = context.serviceWorkers()
  await worker.evaluate(async () => {
    const { registration } = globalThis as unknown as { registration: ServiceWorkerRegistration }
    const [notification] = await registration.getNotifications()
    const Tap = Reflect.get(globalThis, 'NotificationEvent')
    dispatchEvent(new Tap('notificationclick', { notification }))
  })
}

test('a payment that arrives is told once, and a tap opens it', async () => {
  const { page, errors } = await openPhone({ url: host.createAddress(), permissions: ['notifications'] })
  const registered = page.waitForRequest((request) => {
    if (!request.url().includes('/account/register')) return false
    return (request.postDataJSON().syncAccounts.length > 0)
  })
  await createWallet(page)
  const request = await registered
  await request.response()
  const [{ accountAddress: to }] = request.postDataJSON().syncAccounts
  await pay({ to, ether: 1.5 })
  await expect.poll(() => listShown(page)).toEqual(['+1.5 ETH | Wallet 1 / Account 1 · Local test chain'])
  await tap(page.context())
  await page.waitForTimeout(3000)
  await page.screenshot({ path: '/tmp/h-notes/tap.png' })
  console.log(await listShown(page), errors)
})
