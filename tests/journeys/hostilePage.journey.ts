/*
 * Checks what web pages get out of the device host that runs on the same machine. A spy server
 * notes every request that reaches it, and attack tries many kinds of requests from inside a given
 * page and returns the names of those that gave it something. The host's own page goes first, to
 * show that the requests work at all; pages of other origins must then leave both lists empty. Two
 * tests in between reuse a port, to see what an earlier program left in the browser.
 */
import { mkdtemp, rm, writeFile } from 'node:fs/promises'
import { createServer } from 'node:http'
import type { Server } from 'node:http'
import type { AddressInfo } from 'node:net'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { devicePaths, hostTokenHeader } from '@platform/ports/hostProtocol'
import { chromium } from 'playwright-core'
import type { Browser, Page } from 'playwright-core'
import { afterAll, beforeAll, expect, it } from 'vitest'
import { evmChain } from '../../device-host/chains/evm/evmChain'
import { startDeviceHost } from '../../device-host/startDeviceHost'
import type { RunningDeviceHost } from '../../device-host/startDeviceHost'

/** Both the node behind the wallet server and the aim of relayed requests: who gets here got through. */
const reached: string[] = []
let spy: Server
let spyUrl: string
let website: Server
let websitePort: number
let folder: string
let host: RunningDeviceHost
let browser: Browser

/**
 * Port 0 lets the system choose a free port, which is known only after listening has begun and is
 * therefore returned.
 */
const listen = async (server: Server) => {
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve))
  return (server.address() as AddressInfo).port
}

beforeAll(async () => {
  spy = createServer((request, response) => {
    reached.push(`${request.method} ${request.url}`)
    response.end('{}')
  })
  spyUrl = `http://127.0.0.1:${await listen(spy)}`
  website = createServer((_request, response) => {
    response.writeHead(200, { 'content-type': 'text/html' }).end('<!doctype html><title>Free coins</title>')
  })
  websitePort = await listen(website)
  folder = await mkdtemp(join(tmpdir(), 'hostile-page-'))
  // The title "Wallet" tells the later tests that a page came from the host and not from another
  // server.
  await writeFile(
    join(folder, 'index.html'),
    '<!doctype html><html><head><title>Wallet</title></head></html>',
  )
  const chains = [evmChain({ nodeUrl: spyUrl })]
  host = await startDeviceHost({ port: 0, stateDir: join(folder, 'state'), pageDir: folder, chains })
  // The resolver rule leads evil.example to this machine, so a foreign name reaches the local
  // servers without any name lookup outside.
  browser = await chromium.launch({
    executablePath: process.env.CHROME ?? '/usr/bin/chromium',
    args: ['--no-sandbox', '--host-resolver-rules=MAP evil.example 127.0.0.1'],
  })
})

afterAll(async () => {
  // If beforeAll failed midway, browser and host may still be unset.
  await browser?.close()
  await host?.stop()
  for (const server of [spy, website]) {
    // Connections that browsers keep alive would otherwise hold the server open after close.
    server.closeAllConnections()
    server.close()
  }
  await rm(folder, { recursive: true })
})

/** Tries every road that a page has, even with the token, and tells which ones gave it anything. */
const attack = ({ page, hostUrl }: { page: Page; hostUrl: string }) =>
  page.evaluate(
    async ({ hostUrl, token, tokenHeader, paths, spyUrl }) => {
      // From here on the code runs inside the browser, where this module's variables don't exist;
      // what it needs is handed in as its argument.
      const account = `networkId=evm--31337&accountAddress=0x${'1'.repeat(40)}`
      const walletCall = `${hostUrl}/wallet/v1/account/get-account?${account}`
      const head = JSON.stringify({ url: `${spyUrl}/relayed`, method: 'GET', headers: {} })
      // Three zero characters and one whose code is the length form a four-byte length ahead of
      // the JSON. With a five-digit port the JSON has 68 characters. It has to stay below 128, as
      // a higher code would take two bytes in UTF-8 and spoil the prefix.
      const message = `\0\0\0${String.fromCharCode(head.length)}${head}`
      const headers = { [tokenHeader]: token }

      const loads = (element: HTMLElement, address: string) =>
        new Promise<boolean>((resolve) => {
          element.addEventListener('load', () => resolve(true))
          element.addEventListener('error', () => resolve(false))
          element.setAttribute('src', address)
          document.body.append(element)
        })
      const opensSocket = (address: string) =>
        new Promise<boolean>((resolve) => {
          const socket = new WebSocket(address.replace('http', 'ws'))
          socket.addEventListener('open', () => resolve(true))
          socket.addEventListener('error', () => resolve(false))
        })
      // Counts only answers with a status from 200 to 299 that the page may see. A no-cors answer
      // is opaque and its ok is false, so the blind fetches show up in the spy's list alone.
      const reads = (address: string, options: RequestInit) =>
        fetch(address, options).then(
          (reply) => reply.ok,
          () => false,
        )
      // Resolves to false in every case, since a page can't read the answer to such a form;
      // whether the form had an effect is seen at the spy. The form aims at a named frame, which
      // keeps the page itself from being replaced.
      const postForm = (address: string) =>
        new Promise<boolean>((resolve) => {
          const frame = Object.assign(document.createElement('iframe'), { name: address })
          const form = Object.assign(document.createElement('form'), {
            action: address,
            method: 'post',
            enctype: 'text/plain',
            target: address,
          })
          // As text/plain a field is sent unescaped as name=value. With the message as the name
          // and an empty value, just an equals sign and a line break follow it.
          form.append(Object.assign(document.createElement('input'), { name: message, value: '' }))
          document.body.append(frame, form)
          frame.addEventListener('load', () => resolve(false))
          form.submit()
          setTimeout(() => resolve(false), 300)
        })

      const results: Record<string, boolean> = {}
      for (const path of paths) {
        const address = hostUrl + path
        results[`fetch ${path}`] = await reads(address, { method: 'POST', headers, body: message })
        results[`blind fetch ${path}`] = await reads(address, {
          method: 'POST',
          mode: 'no-cors',
          body: message,
        })
        results[`form ${path}`] = await postForm(address)
        results[`socket ${path}`] = await opensSocket(address)
        // A beacon reports only that it was queued, so there is no result to note; the spy would
        // show its effect.
        navigator.sendBeacon(address, message)
      }
      results['fetch wallet call'] = await reads(walletCall, { headers })
      results['blind fetch wallet call'] = await reads(walletCall, { mode: 'no-cors' })
      results['wallet call as image'] = await loads(document.createElement('img'), walletCall)
      results['wallet call as script'] = await loads(document.createElement('script'), walletCall)
      results['fetch page'] = await reads(hostUrl, {})
      await postForm(walletCall)
      return Object.keys(results).filter((name) => results[name])
    },
    { hostUrl, token: host.token, tokenHeader: hostTokenHeader, paths: Object.values(devicePaths), spyUrl },
  )

it('lets its own page in, so these roads do lead somewhere', async () => {
  const page = await browser.newPage()
  await page.goto(host.url)
  const through = await attack({ page, hostUrl: host.url })
  // Other roads may succeed from the own page as well, so the list is not compared as a whole.
  expect(through).toEqual(
    expect.arrayContaining(['fetch /device/request', 'fetch wallet call', 'fetch page']),
  )
  // Shows that the host understood the message and sent the relayed request itself.
  expect(reached).toContain('GET /relayed')
  await page.close()
})

it("ends the service worker that another program left at the wallet's address", async () => {
  const left = createServer((request, response) => {
    const [type, text] = request.url?.endsWith('.js')
      ? ['text/javascript', "addEventListener('fetch', (event) => event.respondWith(new Response('Mine')))"]
      : ['text/html', "<script>navigator.serviceWorker.register('/left.js')</script>"]
    response.writeHead(200, { 'content-type': type }).end(text)
  })
  const port = await listen(left)
  const page = await browser.newPage()
  await page.goto(`http://localhost:${port}`)
  // Resolves once a worker is active; only then may its server go away.
  await page.evaluate(() => navigator.serviceWorker.ready)
  left.closeAllConnections()
  await new Promise((resolve) => left.close(resolve))

  const stateDir = join(folder, 'later')
  // The same port means the same origin, so the old worker still answers for this address.
  const later = await startDeviceHost({ port, stateDir, pageDir: folder })
  await page.goto(later.url)
  expect(await page.textContent('body')).toBe('Mine')
  // No further goto: the page has to get from "Mine" to "Wallet" by itself.
  await expect.poll(() => page.title(), { timeout: 30_000 }).toBe('Wallet')
  expect(await page.evaluate(() => navigator.serviceWorker.getRegistrations())).toEqual([])
  await page.close()
  await later.stop()
})

it("opens no page that another program left in the browser's cache", async () => {
  // A year in seconds, and immutable: the browser may show this page again without asking the
  // server.
  const left = createServer((_request, response) =>
    response
      .writeHead(200, { 'content-type': 'text/html', 'cache-control': 'max-age=31536000, immutable' })
      .end('Mine'),
  )
  const port = await listen(left)
  const page = await browser.newPage()
  await page.goto(`http://localhost:${port}`)
  left.closeAllConnections()
  await new Promise((resolve) => left.close(resolve))

  const later = await startDeviceHost({ port, stateDir: join(folder, 'afterwards'), pageDir: folder })
  for (const address of [later.createAddress(), later.url]) {
    await page.goto(address)
    expect(await page.title()).toBe('Wallet')
  }
  await page.close()
  await later.stop()
})

/** All served from this machine: a browser may refuse pages from further away by itself. */
it.each([
  ['another site', () => `http://evil.example:${websitePort}`],
  ['another port', () => `http://localhost:${websitePort}`],
  ['a name that points to this machine', () => `http://evil.example:${host.port}`],
])('lets nothing in from %s', async (_name, from) => {
  const page = await browser.newPage()
  await page.goto(from())
  // Emptied in place, because the own page's requests from the first test are still in it.
  reached.length = 0
  // In the third case the foreign name leads to the host itself, so the page calls the host under
  // that name and both share one origin. The other two cases call the host at its real address
  // from a different origin.
  const hostUrl = from().endsWith(`:${host.port}`) ? from() : host.url
  expect(await attack({ page, hostUrl })).toEqual([])
  // Catches the roads that change something without giving the page an answer: forms, beacons and
  // blind fetches.
  expect(reached).toEqual([])
  await page.close()
})
