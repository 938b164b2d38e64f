/*
 * Checks the notifications that the system shows, from the payment on a test chain to the tap that
 * opens it. The device host is started here directly, so that a test can stop it and start it
 * again with the same state and port. `host` is therefore shared and replaced on the way, and its
 * address is asked for where it is needed. `listShown` and `tap` reach the notifications through
 * the service worker, past the page's own controls.
 */
import { mkdtemp, rm } from 'node:fs/promises'
import { createServer } from 'node:http'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import type { Page, Request } from 'playwright-core'
import { afterAll, expect, test } from 'vitest'
import { evmChain } from '../../device-host/chains/evm/evmChain'
import { listen } from '../../device-host/port/listen'
import { startDeviceHost } from '../../device-host/startDeviceHost'
import type { RunningDeviceHost } from '../../device-host/startDeviceHost'
import { createWallet } from './support/createWallet'
import { closePhones, openPhone } from './support/openPhone'
import { runChain } from './support/runChain'
import { unlock } from './support/unlock'

const pageDir = 'dist/page'
const chain = await runChain()
const stateDir = await mkdtemp(join(tmpdir(), 'kelvra-notifications-'))
/**
 * Port 0 lets the system choose a free one. A restart passes the old port, so that an open page
 * finds the new host at the address it already has.
 */
const startHost = (port = 0) =>
  startDeviceHost({
    port,
    stateDir,
    pageDir,
    chains: [evmChain({ nodeUrl: chain.url })],
  })
let host: RunningDeviceHost = await startHost()
// Stops whichever host runs last, after the pages that use it are closed. The state directory goes
// last, when no host works with it any more.
afterAll(async () => {
  await closePhones()
  await host.stop()
  await rm(stateDir, { recursive: true, force: true })
})

/**
 * Gives back the `result` alone. If the node refuses, that is undefined and nothing is thrown.
 */
const call = async (method: string, params: unknown[]) => {
  const body = JSON.stringify({ jsonrpc: '2.0', id: 1, method, params })
  const reply = await fetch(chain.url, {
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body,
  })
  return (await reply.json()).result
}

/** From an account that the test chain starts with. */
const pay = async ({ to, ether }: { to: string; ether: number }) => {
  const [from] = await call('eth_accounts', [])
  return call('eth_sendTransaction', [
    { from, to, value: `0x${(BigInt(ether * 1000) * 10n ** 15n).toString(16)}` },
  ])
}

/** Asked all the time, the browser loses some: wait for the bell first. */
const listShown = (page: Page) =>
  page.evaluate(async () => {
    // The worker is found by its path. As long as none is registered, the list is empty. It is
    // sorted as text, so the order in which the system holds the notifications doesn't matter.
    const registration = await navigator.serviceWorker.getRegistration('/notifications/')
    const shown = (await registration?.getNotifications()) ?? []
    return shown.map(({ title, body }) => `${title} | ${body}`).sort()
  })

/** As the system does when the user taps the notification. */
const tap = async ({ page, title }: { page: Page; title: string }) => {
  const [worker] = page.context().serviceWorkers()
  // This runs inside the worker, which sees none of the test's variables, so the title is passed
  // in. `Reflect.get` reaches names that the page's types don't know. If nothing with that title
  // is shown, the event can't be constructed and the tap fails.
  await worker.evaluate(async (wanted) => {
    const registration: ServiceWorkerRegistration = Reflect.get(globalThis, 'registration')
    const shown = await registration.getNotifications()
    const notification = shown.find((found) => found.title === wanted)
    const NotificationEvent = Reflect.get(globalThis, 'NotificationEvent')
    dispatchEvent(new NotificationEvent('notificationclick', { notification }))
  }, title)
}

test('a payment that arrives is told once, whatever becomes of the socket, and a tap opens it', async () => {
  const { page, errors } = await openPhone({ url: host.createAddress(), permissions: ['notifications'] })
  const isRegistration = (request: Request) =>
    request.url().includes('/account/register') && request.postDataJSON().syncAccounts.length > 0
  // What comes before the answer is no news. On a busy machine the first request may end without one.
  const registering = page.waitForResponse((response) => isRegistration(response.request()))
  await createWallet(page)
  const [{ accountAddress: to }] = (await registering).request().postDataJSON().syncAccounts

  // The count sits beside the button, so the search begins at the element around both.
  const bell = page.getByTestId('dex-notification-button').locator('..')
  await page.getByRole('button', { name: 'Notifications' }).click()
  await page.getByRole('button', { name: 'Got it' }).click()
  await page.getByRole('button', { name: 'Got it' }).waitFor({ state: 'detached' })
  await page.getByRole('button', { name: 'Close' }).click()
  await pay({ to, ether: 1.5 })
  const first = '+1.5 ETH | Wallet 1 / Account 1 · Local test chain'
  await bell.getByText('1', { exact: true }).waitFor()
  expect(await listShown(page)).toEqual([first])

  // The page stays open while the host begins anew, and hears of what came meanwhile.
  await host.stop()
  // Paid while no host runs. The new one has to learn of it from the chain, with the state that
  // the old one left behind.
  await pay({ to, ether: 2 })
  host = await startHost(host.port)
  // Just the amount differs, and only the first match is replaced.
  const second = first.replace('1.5', '2')
  await bell.getByText('2', { exact: true }).waitFor()
  expect(await listShown(page)).toEqual([first, second])

  // What the system shows outlasts the page, and isn't shown anew. The app is locked then.
  let loads = 0
  // Listens from here on, so the reload below is the one load that it should count.
  page.on('load', () => (loads += 1))
  await page.reload()
  expect(await listShown(page)).toEqual([first, second])
  // The app is locked at the time of the tap. What was tapped has to be remembered until it is
  // unlocked, and then opens.
  await tap({ page, title: '+1.5 ETH' })
  await unlock(page)
  await page.getByRole('heading', { name: 'Receive' }).waitFor()
  await page.getByText('+1.5 ETH').waitFor()
  await page.getByRole('button', { name: 'Close' }).click()
  // Opening one of the two marks it as read: the count falls from 2 to 1, and the system stops
  // showing it.
  await bell.getByText('1', { exact: true }).waitFor()
  expect(await listShown(page)).toEqual([second])

  await page.getByRole('button', { name: 'Hide amounts' }).click()
  await pay({ to, ether: 3 })
  await bell.getByText('2', { exact: true }).waitFor()
  // The amount of the new one is hidden, while the one shown before keeps its own. In the sorted
  // list the hidden one comes first, because an asterisk sorts before a digit.
  expect(await listShown(page)).toEqual([first.replace('1.5', '****'), second])
  // The single load is the reload above. The tap was answered by the page that was already open.
  expect(loads).toBe(1)
  // Of the calls that the new host refused, before the page knew it.
  expect(errors.filter((error) => !error.includes('403'))).toEqual([])
})

test('a payment that arrives just as another one is pressed doesn’t open that one’s neighbour', async () => {
  const { page, errors } = await openPhone({ url: host.createAddress() })
  const asked = page.waitForRequest('**/account/token/list*')
  await createWallet(page)
  const { accountAddress: to } = (await asked).postDataJSON()
  await pay({ to, ether: 1.5 })
  await pay({ to, ether: 2 })
  await page.getByRole('tab', { name: 'History' }).click()
  const rowOf = (amount: string) => page.locator('[data-row]').filter({ hasText: amount })
  await rowOf('+2 ETH').waitFor()
  // The place is measured before the third payment. That one pushes the rows down, so the tap
  // below lands where "+1.5 ETH" used to be and its neighbour now is.
  const { x = 0, y = 0, height = 0 } = (await rowOf('+1.5 ETH').boundingBox()) ?? {}
  await pay({ to, ether: 3 })
  await rowOf('+3 ETH').waitFor()
  await page.touchscreen.tap(x + 100, y + height / 2)
  // Whoever has seen it move presses once more.
  await page.waitForTimeout(1000)
  // Nothing may have opened, neither the row that was meant nor the one that moved there.
  expect(await page.getByText('Transaction ID').count()).toBe(0)
  await rowOf('+1.5 ETH').tap()
  await page.getByText('Transaction ID').waitFor()
  // One is in the list, the other in the details that the tap opened.
  expect(await page.getByText('+1.5 ETH').count()).toBe(2)
  expect(errors).toEqual([])
})

test("a forged worker in the place of the app's own is gone before the app begins", async () => {
  const forged = createServer((request, response) => {
    const isScript = request.url?.endsWith('.js')
    // Any path that doesn't end in `.js` gives a page that registers the worker. Without a scope
    // of its own, the worker covers the directory of its script.
    const register = `navigator.serviceWorker.register('/notifications/worker.js', { updateViaCache: 'none' })`
    response
      .writeHead(200, { 'content-type': isScript ? 'text/javascript' : 'text/html' })
      .end(isScript ? '// Forged' : `<script>${register}</script>`)
  })
  // The port is kept for later: a worker belongs to its origin, and the port is part of that.
  // Browsers allow workers on `localhost` without a certificate.
  const { port, release } = await listen({ server: forged, port: 0 })
  const { page } = await openPhone({ url: `http://localhost:${port}` })
  const countWorkers = () =>
    page.evaluate(async () => {
      const registrations = await navigator.serviceWorker.getRegistrations()
      return registrations.filter(({ active }) => active).length
    })
  await expect.poll(countWorkers).toBe(1)
  // The real host takes the same port next, so this server has to give it up first.
  await release()

  // Its state lies inside the shared directory and is removed with it. The host itself isn't known
  // to the cleanup at the end, so this test stops it.
  const later = await startDeviceHost({ port, stateDir: join(stateDir, 'later'), pageDir })
  await page.goto(later.createAddress())
  await page.getByRole('button', { name: 'Get started' }).waitFor()
  expect(await countWorkers()).toBe(0)
  await later.stop()
})
