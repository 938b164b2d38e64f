/*
 * Runs the IP table's client against two local servers: an https one that stands at the selected
 * address and a plain one that stands for the host's name. Requests pass through a running device
 * host, which is given the test certificate as its authority. Both servers note what reaches them
 * in one list and failure reports gather in another, so each test can tell which way a request
 * took, how often it was sent and what was reported. Both lists are renewed before each test.
 */
import { mkdtemp, rm } from 'node:fs/promises'
import http from 'node:http'
import https from 'node:https'
import type { AddressInfo } from 'node:net'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { createMemoryRequests } from '@platform/memory/requests'
import { platform } from '@platform/index'
import { requestHelper } from '@shared/request/requestHelper'
import { sendThroughPlatform } from '@shared/request/sendThroughPlatform'
import type { AxiosAdapter } from 'axios'
import { afterAll, beforeAll, beforeEach, expect, it, vi } from 'vitest'
import { startDeviceHost } from '../../../../device-host/startDeviceHost'
import type { RunningDeviceHost } from '../../../../device-host/startDeviceHost'
import { testCertificate } from '../../../../tests/support/testCertificate'
import { createAxiosWithIpTable } from './createAxiosWithIpTable'
import { DEFAULT_IP_TABLE_CONFIG } from './DEFAULT_IP_TABLE_CONFIG'
import { healthCheckRequest } from './healthCheckRequest'
import { setReportRequestFailureCallback } from './reportRequestFailure'
import type { RequestFailureReport } from './reportRequestFailure'

/**
 * A copy, because overrideMethods replaces hooks that other code shares; afterAll puts these back.
 */
const hooksBefore = { ...requestHelper }
let folder: string
let host: RunningDeviceHost
let port: number
let byNameUrl: string
let seen: string[]
let reports: RequestFailureReport[]

/** Answers with a status when the path names one, and never to "/never". */
const listener =
  (way: string): http.RequestListener =>
  (request, response) => {
    // Noted before the check for '/never', so a request that gets no answer still counts as
    // arrived.
    seen.push(`${request.method} ${way}`)
    if (request.url === '/never') return
    // '/500' answers 500, while '/x' gives NaN and so 200. The body is the Host header in quotes,
    // which a client parses as JSON.
    response.writeHead(Number(request.url?.slice(1)) || 200).end(`"${request.headers.host}"`)
  }
const atAddress = https.createServer(testCertificate, listener('address'))
const byName = http.createServer(listener('name'))
const portOf = (server: http.Server) => (server.address() as AddressInfo).port

beforeAll(async () => {
  for (const server of [atAddress, byName]) {
    await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve))
  }
  port = portOf(atAddress)
  byNameUrl = `http://127.0.0.1:${portOf(byName)}`
  folder = await mkdtemp(join(tmpdir(), 'ip-table-'))
  host = await startDeviceHost({
    port: 0,
    stateDir: folder,
    pageDir: folder,
    ca: testCertificate.cert,
  })
  const { send } = createMemoryRequests({ host: { origin: host.url, token: host.token } })
  vi.spyOn(platform.requests, 'send').mockImplementation(send)
  requestHelper.overrideMethods({
    ...hooksBefore,
    checkIsKelvraDomain: async () => false,
    getDevSettingsPersistAtom: async () => ({ enabled: false }),
    // Nothing here listens at 127.0.0.2. A host that is left out, such as unselected.example, has
    // no address and goes by name.
    getIpTableConfig: async () => ({
      config: DEFAULT_IP_TABLE_CONFIG,
      runtime: {
        selections: {
          'wallet.example': '127.0.0.1',
          'other.example': '127.0.0.1',
          'refused.example': '127.0.0.2',
        },
      },
    }),
  })
  setReportRequestFailureCallback((report) => {
    // Other tests' apps may still be asking their servers.
    if (report.domain !== 'kelvra-api.example') reports.push(report)
  })
})

afterAll(async () => {
  vi.restoreAllMocks()
  requestHelper.overrideMethods(hooksBefore)
  setReportRequestFailureCallback(() => undefined)
  await host.stop()
  for (const server of [atAddress, byName]) {
    // Requests to '/never' are still open, and close alone would wait for them.
    server.closeAllConnections()
    server.close()
  }
  // The host keeps its state in this folder, so it has to be stopped first.
  await rm(folder, { recursive: true })
})

beforeEach(() => {
  seen = []
  reports = []
})

/** As if the hosts' names pointed to the second server. */
const adapter: AxiosAdapter = (config) => sendThroughPlatform({ ...config, baseURL: byNameUrl })
/**
 * The port belongs to the https server. The adapter given here becomes the way by name, and it
 * swaps the base URL for the plain server's.
 */
const client = (hostname: string) =>
  createAxiosWithIpTable({ baseURL: `https://${hostname}:${port}`, adapter })

it("goes to the selected address under the host's name, and takes any answer from there", async () => {
  const reply = await client('wallet.example').post('/x')
  expect(reply.data).toBe(`wallet.example:${port}`)
  // A 500 is still a reply, so it causes neither a second try by name nor a report.
  await expect(client('wallet.example').get('/500')).rejects.toMatchObject({ response: { status: 500 } })
  expect([seen, reports]).toEqual([['POST address', 'GET address'], []])
})

it.each(['refused.example', 'other.example'])(
  'tries the name when %s is not at its address',
  async (hostname) => {
    await client(hostname).get('/x')
    // Even a POST is repeated here, as the attempt at the address failed before any request
    // reached the server.
    await client(hostname).post('/x')
    expect(seen).toEqual(['GET name', 'POST name'])
    // One report for each failed address; the tries by name succeed and add none.
    expect(reports).toHaveLength(2)
    expect(reports[0]).toMatchObject({
      domain: hostname,
      requestType: 'ip',
      target: expect.stringMatching(/^127/),
    })
  },
)

it('never sends twice what may have arrived, except to read', async () => {
  const failing = client('wallet.example')
  // The server got this POST and may have acted on it, so the timeout is passed on without a try
  // by name.
  await expect(failing.post('/never', {}, { timeout: 200 })).rejects.toMatchObject({ code: 'ECONNABORTED' })
  // splice empties the list as it returns it, so the next check sees the GET's requests alone.
  expect(seen.splice(0)).toEqual(['POST address'])
  await expect(failing.get('/never', { timeout: 1000 })).rejects.toMatchObject({ code: 'ECONNABORTED' })
  expect(seen).toEqual(['GET address', 'GET name'])
  // One report from the POST and one from the GET. The GET's second failure, by name, goes
  // unreported, because names are reported only where no address was selected.
  expect(reports.map(({ requestType }) => requestType)).toEqual(['ip', 'ip'])
})

it('reports a failing name where no address is selected, but not a refusal or an abort', async () => {
  const unselected = client('unselected.example')
  await expect(unselected.get('/404')).rejects.toMatchObject({ response: { status: 404 } })
  // The signal cancels the request, which counts as called off by the caller. The same path with a
  // plain timeout, below, counts as a failure of the route.
  await expect(unselected.get('/never', { signal: AbortSignal.timeout(50) })).rejects.toThrow()
  expect(reports).toEqual([])
  await expect(unselected.get('/never', { timeout: 50 })).rejects.toThrow()
  expect(reports).toMatchObject([
    { domain: 'unselected.example', requestType: 'domain', target: 'unselected.example' },
  ])
})

it('asks for health on the same way', async () => {
  const check = (url: string) => healthCheckRequest({ url })
  // An error status is returned as a result and not thrown.
  expect(await check(`https://wallet.example:${port}/503`)).toEqual({ status: 503, ok: false })
  // Plain http never goes to a selected address, so this one arrives by name.
  expect(await check(`${byNameUrl}/x`)).toEqual({ status: 200, ok: true })
  expect(seen).toEqual(['GET address', 'GET name'])
  await expect(check('nowhere')).rejects.toThrow('[HealthCheck] Invalid URL - cannot extract hostname')
})
