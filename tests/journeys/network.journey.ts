/*
 * Runs browser journeys through the connection check and through the way around a blocked server
 * name. One local HTTPS server plays the wallet's servers and the table of addresses, and the
 * reroute functions send the calls to it or to where nothing is expected to answer. The order at
 * the top matters: the build reads the environment, and the second app needs the finished page.
 * The last two tests steer and observe the server through `isBroken` and `arrivedCount`, which
 * outlive a single test.
 */
import { mkdtemp, rm } from 'node:fs/promises'
import https from 'node:https'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { devicePaths } from '@platform/ports/hostProtocol'
import { stableStringify } from '@shared/helpers/stableStringify'
import { Wallet } from 'ethers'
import { build } from 'vite'
import { afterAll, expect, test } from 'vitest'
import { listen } from '../../device-host/port/listen'
import { testCertificate } from '../support/testCertificate'
import { createWallet, createWalletByHand } from './support/createWallet'
import { openPhone } from './support/openPhone'
import { rerouteCalls } from './support/rerouteCalls'
import type { DeviceCall } from './support/rerouteCalls'
import { runApp } from './support/runApp'

/**
 * The signer's address is built into the page below, and its key signs the table, so the two
 * belong together for this run.
 */
const tableSigner = Wallet.createRandom()

/** A page that works with servers of its own, and not with those that its host stands in for. */
const pageDir = await mkdtemp(join(tmpdir(), 'kelvra-page-'))
const servers = {
  VITE_KELVRA_API_HOST: 'kelvra-api.example',
  VITE_CDN_SIGNER_ADDRESS: tableSigner.address,
}
// Vite reads `VITE_` variables from the environment while it builds. They are deleted right after
// the build, so that what runs later in this process doesn't see them.
Object.assign(process.env, servers)
await build({
  configFile: 'vite.config.ts',
  logLevel: 'error',
  build: { outDir: pageDir, emptyOutDir: true },
})
for (const name of Object.keys(servers)) delete process.env[name]

const endpoint = (ip: string) => ({ ip, provider: '', region: 'GLOBAL', weight: 1 })
/**
 * Both come from a range reserved for documentation, so neither is a real host. They weigh the
 * same, and the one that must not be accepted stands first.
 */
const [impostor, knownAddress] = ['203.0.113.7', '203.0.113.8']
const content = {
  version: 2,
  ttl_sec: 60,
  generated_at: '2026-01-01T00:00:00.000Z',
  domains: { 'kelvra-api.example': { endpoints: [endpoint(impostor), endpoint(knownAddress)] } },
}
/**
 * The signature covers the content without the `signature` field, in the key order of
 * `stableStringify`. A change to `content` after this line would leave a table whose signature no
 * longer fits.
 */
const table = { ...content, signature: tableSigner.signMessageSync(stableStringify(content)) }

let isBroken = false
let arrivedCount = 0
const server = https.createServer(testCertificate, (request, response) => {
  // Calls count by their Host header, whatever address they were sent to, and `startsWith` lets a
  // port follow the name. A client that refuses the certificate sends no request, so it isn't
  // counted here.
  if (request.headers.host?.startsWith('wallet.kelvra-api.example')) arrivedCount++
  const answer = request.url === '/ip-table.json' ? table : { code: 0, message: '', data: {} }
  // While `isBroken` holds, the table of addresses is answered with 500 too.
  response.writeHead(isBroken ? 500 : 200, { 'content-type': 'application/json' }).end(JSON.stringify(answer))
})
const { port, release } = await listen({ server, port: 0 })
const local = await runApp()
const deployed = await runApp({ pageDir, ca: testCertificate.cert })
afterAll(async () => {
  await release()
  await rm(pageDir, { recursive: true })
})

/** To the server of this test, which proves to be whom its certificate names. */
const arrive = ({ url = '' }: DeviceCall, serverName = 'wallet.example') => {
  // The name in the URL stays and its port changes, so the request still says whom it is meant for
  // while it lands on this machine. A `url` that can't be parsed, like the empty default, adds
  // none to the result.
  const target = URL.canParse(url) ? new URL(url) : undefined
  if (target) target.port = String(port)
  const here = { ip: '127.0.0.1', host: '127.0.0.1', hostname: 'localhost', port }
  return { ...here, serverName, ...(target && { url: target.href }) }
}
/**
 * The host decides how the call fails: a name under `.invalid` never resolves, while `localhost`
 * resolves but nothing is expected to listen at port 1.
 */
const goAstray = (host: string) => ({ host, hostname: host, port: 1, url: `https://${host}:1/` })
/**
 * One of the three is enough, so a call made by address still counts if its URL bears the name. An
 * empty `url` is passed on as it is, since `new URL` would throw.
 */
const isForWallet = ({ host, hostname, url }: DeviceCall) =>
  [host, hostname, url && new URL(url).hostname].includes('wallet.kelvra-api.example')

test('a check goes on when its page is left, and each time offline gets one of its own', async () => {
  const { page, close } = await openPhone({ url: local.url })
  const outside: string[] = []
  page.on('request', (request) => {
    // Keeps what the page asks its host to send out. The empty list further down shows that making
    // a wallet asked for nothing; what was sent while the page opened came before this listener.
    if (request.url().endsWith(devicePaths.request)) outside.push(request.postData() ?? '')
  })
  const press = (name: string) => page.getByRole('button', { name, exact: true }).click()
  const alert = page.getByRole('alert').filter({ hasText: 'You’re offline' })
  await createWallet(page, { isBackedUp: false })
  await page.context().setOffline(true)
  expect(outside).toEqual([])
  await press('Check')
  await page.getByText('Your phone can’t reach the internet').waitFor()
  await press('Close')
  await page.context().setOffline(false)
  await alert.waitFor({ state: 'detached' })

  // Above, the alert went away once the network was back. With this request failing, it stays, and
  // the check can be followed on it.
  await page.route('**/wallet/v1/health*', (route) => route.abort())
  let goOn = () => {}
  // A gate for the connect requests: they wait for `held` until `goOn` is called. The promise runs
  // its function at once, so `goOn` is the real one before any route needs it.
  const held = new Promise<void>((resolve) => {
    goOn = resolve
  })
  await page.route(`**${devicePaths.connect}`, (route) => held.then(() => route.continue()))
  // A second time offline begins here. Its alert offers "Check" again instead of the finding from
  // the first.
  await page.context().setOffline(true)
  await page.context().setOffline(false)
  await press('Check')
  await page.getByText('Connecting to our servers').waitFor()
  await press('Close')
  // The check that was left shows its progress on the alert, and stands still there as long as the
  // gate is shut.
  await alert.getByRole('button', { name: '38%' }).waitFor()
  // What the page still sees while it slides away counts as read.
  await page.getByText('Connecting to our servers').waitFor({ state: 'detached' })
  goOn()
  // Where outside names aren't answered, it waits for each.
  await page.getByRole('button', { name: '100%', exact: true }).click({ timeout: 60_000 })
  await page.getByText('Our servers don’t answer as they should').waitFor()
  await press('Close')
  await alert.getByRole('button', { name: 'Check' }).waitFor()
  await close()
})

test('a check finds where the way to the servers ends, and says what to do', async () => {
  const { page, close } = await openPhone({ url: deployed.url })
  // The route reads `fault` anew for each call, so a later assignment takes effect without
  // rerouting again. Calls that aren't for the wallet's server go to the server of this test
  // throughout.
  let fault: (call: DeviceCall) => DeviceCall = () => goAstray('nowhere.invalid')
  await rerouteCalls({ page, reroute: (call) => (isForWallet(call) ? fault(call) : arrive(call)) })
  await createWalletByHand(page, { isBackedUp: false })
  await page.getByRole('button', { name: 'Check' }).click()
  await page.getByText('Your phone can’t find our servers').waitFor()

  // The fault must be set before the press, because the press starts the calls. The cases below
  // move along the way to the servers: the connection, the certificate, the answer, then success.
  const checkAgain = async (next: typeof fault, finding: string) => {
    fault = next
    await page.getByRole('button', { name: 'Check again' }).click()
    await page.getByText(finding).waitFor()
  }
  await checkAgain(() => goAstray('localhost'), 'Can’t connect to our servers')
  // The connection opens here, but under a name that the certificate isn't expected to bear, so
  // the way ends before a request is sent.
  await checkAgain((call) => arrive(call, 'somebody.example'), 'No secure connection to our servers')
  isBroken = true
  await checkAgain(arrive, 'Our servers don’t answer as they should')
  isBroken = false
  await checkAgain(arrive, 'Everything works')
  expect(await page.getByText('What you can do').count()).toBe(0)
  await close()
})

test('where the name of the servers is blocked, they are reached at an address, and nobody in their place', async () => {
  // The test before this one let calls for the wallet arrive, so the count starts again.
  arrivedCount = 0
  const { page, close } = await openPhone({ url: deployed.url })
  let isStolen = false
  let sentCount = 0
  await rerouteCalls({
    page,
    reroute: (call) => {
      // A call by name fails to connect. A call to the known address reaches the server under its
      // right name, and one to the other address meets a server with the wrong name. Once
      // `isStolen` is set, the known address is treated like the other one.
      if (!isForWallet(call)) return arrive(call)
      sentCount++
      if (call.ip === knownAddress && !isStolen) return arrive(call, 'wallet.kelvra-api.example')
      return call.ip ? arrive(call, 'somebody.example') : goAstray('localhost')
    },
  })
  // The table of addresses is fetched at the start.
  await page.reload()
  await createWalletByHand(page, { isBackedUp: false })
  const alert = page.getByRole('alert').filter({ hasText: 'You’re offline' })
  await expect.poll(() => arrivedCount, { timeout: 30_000 }).toBeGreaterThan(0)
  await alert.waitFor({ state: 'detached' })

  isStolen = true
  // Both counters are cleared after the switch and before the network comes back, so that they
  // count what is tried from then on.
  arrivedCount = 0
  sentCount = 0
  await page.context().setOffline(true)
  await page.context().setOffline(false)
  // Without at least two attempts, the zero below would prove nothing: it would also hold if the
  // page hadn't tried yet.
  await expect.poll(() => sentCount).toBeGreaterThan(1)
  await alert.waitFor()
  expect(arrivedCount).toBe(0)
  await close()
})
