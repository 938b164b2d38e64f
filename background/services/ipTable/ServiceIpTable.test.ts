/*
 * Runs the service in a background made for tests, with only the sending of requests replaced, and
 * checks what ends up stored. `setUp` writes a table with a single address and an optional choice,
 * then answers just the requests that a test names. Timers are faked, so a test that measures has
 * to move the clock before it can await the result. The last test calls the two helpers directly.
 */
import { createTestBackground } from '@background/testing/createTestBackground'
import { platform } from '@platform/index'
import { RequestError } from '@platform/ports/requests'
import type { Reply, RequestOptions } from '@platform/ports/requests'
import { IP_TABLE_CDN_URL, KELVRA_API_HOST } from '@shared/constants/buildSettings'
import { KELVRA_HEALTH_CHECK_URL } from '@shared/endpoints/serverCalls'
import { DEFAULT_IP_TABLE_CONFIG } from '@shared/ipTable/DEFAULT_IP_TABLE_CONFIG'
import type { IpTableConfig } from '@shared/ipTable/IpTableConfig'
import { requestHelper } from '@shared/request/requestHelper'
import { updateInterceptorRequestHelper } from '@shared/request/updateInterceptorRequestHelper'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { chooseRoute } from './chooseRoute'
import { testMultipleTimes } from './testMultipleTimes'

const domain = KELVRA_API_HOST
const [{ ip }, { ip: otherIp }] = DEFAULT_IP_TABLE_CONFIG.domains[domain].endpoints
/**
 * Version 0 makes the built-in table, version 1, the newer one, and the provider name shows whose
 * entry survives a merge.
 */
const stored: IpTableConfig = {
  ...DEFAULT_IP_TABLE_CONFIG,
  version: 0,
  domains: { [domain]: { endpoints: [{ ip, provider: 'stored', region: 'GLOBAL', weight: 1 }] } },
}
const hooksBefore = { ...requestHelper }

beforeEach(() => {
  // The fake clock also moves Date.now, which the cooldown is reckoned from.
  vi.useFakeTimers()
  updateInterceptorRequestHelper({
    getDevSettingsPersistAtom: async () => ({ enabled: false }),
    getSettingsPersistAtom: async () => ({}),
    getSettingsValuePersistAtom: async () => ({}),
    getIpTableConfig: async () => null,
  })
})

afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
  requestHelper.overrideMethods(hooksBefore)
})

const reply = (body: unknown): Reply => ({
  status: 200,
  headers: {},
  url: '',
  body: new TextEncoder().encode(JSON.stringify(body)),
})

/** A device on which only some requests get an answer. */
const setUp = async ({
  selection,
  answer = () => undefined,
}: { selection?: string; answer?: (request: RequestOptions) => unknown } = {}) => {
  const { serviceIpTable, simpleDb } = createTestBackground().backgroundApi
  // No entry at all means that nothing was chosen yet, which differs from "", the choice of the
  // domain.
  const selections = selection === undefined ? {} : { [domain]: selection }
  await simpleDb.ipTable.setRawData({ config: stored, runtime: { selections } })
  const send = vi.spyOn(platform.requests, 'send').mockImplementation(async (request) => {
    // Undefined stands for no connection. Null is still an answer, with the JSON text null as its
    // body.
    const body = answer(request)
    if (body === undefined) throw new RequestError({ kind: 'network', message: 'Unreachable' })
    return reply(body)
  })
  const getSelection = async () => (await simpleDb.ipTable.getConfig()).runtime?.selections?.[domain]
  return { serviceIpTable, simpleDb, send, getSelection }
}

it('takes a newer table over only if our signer vouches for all of it', async () => {
  const { signature = '', ...unsigned } = DEFAULT_IP_TABLE_CONFIG
  const tables: [name: string, table: unknown, isTaken: boolean][] = [
    ['nothing', null, false],
    ['unsigned', unsigned, false],
    ['forged', { ...unsigned, signature: signature.replace(/.$/, '0') }, false],
    ['altered', { ...DEFAULT_IP_TABLE_CONFIG, ttl_sec: 1 }, false],
    ['signed', DEFAULT_IP_TABLE_CONFIG, true],
  ]
  for (const [name, table, isTaken] of tables) {
    const answer = ({ url }: RequestOptions) => (url === IP_TABLE_CDN_URL ? table : undefined)
    const { serviceIpTable, simpleDb } = await setUp({ selection: ip, answer })
    expect(await serviceIpTable.fetchAndMergeRemoteConfig(), name).toBe(isTaken)
    const { config, runtime } = await simpleDb.ipTable.getConfig()
    expect(config.version, name).toBe(isTaken ? 1 : 0)
    expect(config.domains[domain].endpoints[0].provider).toBe('stored')
    expect(runtime).toEqual({ selections: { [domain]: ip } })
  }
})

it('looks for another way once the one in use has failed ten times, and not again right after', async () => {
  const answer = ({ ip: address }: RequestOptions) => (address === ip ? {} : undefined)
  const { serviceIpTable, send, getSelection } = await setUp({ selection: '', answer })
  const fail = (count: number, requestType: 'ip' | 'domain') =>
    Promise.all(
      Array.from({ length: count }, () =>
        serviceIpTable.reportRequestFailure({ domain, requestType, target: otherIp }),
      ),
    )
  // Another test's app may still send something.
  const countChecks = () =>
    send.mock.calls.filter(([{ url }]) => url.endsWith(KELVRA_HEALTH_CHECK_URL)).length
  // Twenty failures of an address don't count against the domain, which is in use, and nine of the
  // domain stay one short of the ten needed.
  await fail(20, 'ip')
  await fail(9, 'domain')
  expect(countChecks()).toBe(0)
  // They come at once.
  await fail(12, 'domain')
  await vi.advanceTimersByTimeAsync(10_000)
  // The first of the twelve is the tenth failure and starts the test; the rest fall into the
  // cooldown. Three runs each for the domain and the one stored address make 6 checks.
  expect(countChecks()).toBe(6)
  expect(await getSelection()).toBe(ip)

  await serviceIpTable.reportRequestFailure({ domain: 'unknown.example', requestType: 'domain', target: '' })
  await vi.advanceTimersByTimeAsync(100_000)
  const failInUse = () => serviceIpTable.reportRequestFailure({ domain, requestType: 'ip', target: ip })
  // Ten failures are enough by count, but only 110 s have passed since the last test began. At 130
  // s the cooldown is over, and one more failure sets off the next 6 checks.
  for (let count = 0; count < 10; count++) await failInUse()
  expect(countChecks()).toBe(6)
  await vi.advanceTimersByTimeAsync(20_000)
  await failInUse()
  await vi.advanceTimersByTimeAsync(10_000)
  expect(countChecks()).toBe(12)
})

it.each([
  [ip, ip],
  [undefined, ''],
])('where nothing answers, the choice %s becomes %j', async (selection, expected) => {
  const { serviceIpTable, getSelection } = await setUp({ selection })
  // Not awaited yet: the pauses between runs end only when the clock is moved.
  const test = serviceIpTable.runFullSpeedTest()
  await vi.advanceTimersByTimeAsync(10_000)
  await test
  expect(await getSelection()).toBe(expected)
})

it('leaves the domain only for an address that is much faster', async () => {
  const choose = (domainMs: number, ...times: number[]) =>
    chooseRoute({ domainMs, addresses: times.map((ms, index) => ({ ip: `${index}`, ms })) })
  // 70 ms against 100 ms is just enough to leave the domain, and 71 ms isn't. A domain that never
  // answered loses to an address that did, even at 3000 ms, and without addresses the domain
  // stays.
  expect([choose(100, 71, 90), choose(100, 90, 70), choose(Infinity, Infinity, 3000), choose(100)]).toEqual([
    '',
    '1',
    '1',
    '',
  ])

  // The failed run is left out of both sum and count: (100 + 300) / 2 = 200.
  const measure = vi
    .fn()
    .mockResolvedValueOnce(100)
    .mockResolvedValueOnce(Infinity)
    .mockResolvedValueOnce(300)
  const mean = testMultipleTimes(measure)
  await vi.advanceTimersByTimeAsync(1000)
  expect(await mean).toBe(200)
})
