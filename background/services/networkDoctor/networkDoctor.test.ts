/*
 * Tests the diagnosis on two levels. A table of made-up results goes straight to
 * `analyzeDiagnosisConclusion`, where each case names only what differs from `allWell`. The later
 * tests run whole diagnoses on a mocked platform with fake timers, so that long timeouts pass at
 * once. The last of them goes through the service and reads the atom that screens follow.
 */
import { networkDoctorStateAtom } from '@background/states/atoms'
import { createTestBackground } from '@background/testing/createTestBackground'
import { platform } from '@platform/index'
import { RequestError } from '@platform/ports/requests'
import { EKelvraFailureReason, ENetworkConnectivityLevel } from '@shared/enums/networkDoctor'
import { wait } from '@shared/helpers/timingHelpers'
import { requestHelper } from '@shared/request/requestHelper'
import { updateInterceptorRequestHelper } from '@shared/request/updateInterceptorRequestHelper'
import type { HttpResult, NetworkDoctorResults, TcpResult, TlsResult } from '@shared/types/networkDoctor'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { analyzeDiagnosisConclusion } from './analyzeDiagnosisConclusion'
import { DOMESTIC_PROBE } from './doctorConfig'
import { readTlsFailure } from './readTlsFailure'
import { runNetworkDoctor } from './runNetworkDoctor'

const { COMPLETELY_DOWN, HEALTHY, INTERNATIONAL_RESTRICTED, KELVRA_BLOCKED, KELVRA_SERVICE_ERROR } =
  ENetworkConnectivityLevel
const { DNS_RESOLUTION_FAILED, HTTP_REQUEST_FAILED, NONE, TCP_HANDSHAKE_FAILED, TLS_HANDSHAKE_FAILED } =
  EKelvraFailureReason

const tcp = (success: boolean): TcpResult => ({ host: '', port: 443, success })
const http = (success: boolean, label?: string): HttpResult => ({ url: '', label, success, durationMs: 1 })
/**
 * Failures pass through the real `readTlsFailure`, so the cases depend on its patterns: "SSL
 * routines: wrong version" becomes a certificate error, and "ECONNRESET" doesn't.
 */
const tls = (message?: string): TlsResult => ({
  url: '',
  tlsHandshakeTime: 1,
  ...(message === undefined ? { success: true, statusCode: 200 } : readTlsFailure(new Error(message))),
})
const reach = (own: boolean, others = true) => ({
  yourApi: tcp(own),
  google: tcp(others),
  cloudflare: tcp(others),
  isSelectiveBlocking: !own && others,
})

const allWell: NetworkDoctorResults = {
  netInfo: { type: 'unknown', isConnected: true, isInternetReachable: null },
  networkEnv: { ipAddress: null, gateway: null, subnet: null, broadcast: null },
  dns: { hostname: '', ips: ['192.0.2.1'], durationMs: 1 },
  tcpTests: reach(true),
  tlsTest: tls(),
  pingDomain: { target: '', success: true, timeMs: 1 },
  extraPings: [],
  healthCheck: http(true),
  cdnTrace: http(true),
  publicHttpProbes: [http(true, 'google_generate_204'), http(true, DOMESTIC_PROBE)],
  networkLogs: [],
}
const noDns = { hostname: '', ips: [], error: 'ENOTFOUND', durationMs: 1 }
/**
 * The TCP test is still well here, as in `allWell`. `unreachable` makes it fail too.
 */
const noAnswer = { healthCheck: http(false), tlsTest: tls('ECONNRESET') }
const unreachable = { ...noAnswer, tcpTests: reach(false) }
/**
 * Its single failed probe takes the place of both probes in `allWell`, so nothing at all answers.
 */
const nothingElse = { tcpTests: reach(false, false), publicHttpProbes: [http(false)] }
/**
 * The health check stays successful, which tests that a missing connection outweighs it: the level
 * is COMPLETELY_DOWN, while the reason is NONE.
 */
const offline = { netInfo: { ...allWell.netInfo, isConnected: false } }

it.each<[string, Partial<NetworkDoctorResults>, ENetworkConnectivityLevel, EKelvraFailureReason]>([
  ['all is well', {}, HEALTHY, NONE],
  [
    'the name is unknown, and so nothing works',
    { ...unreachable, dns: noDns },
    KELVRA_BLOCKED,
    DNS_RESOLUTION_FAILED,
  ],
  ['only our server is out of reach', unreachable, KELVRA_BLOCKED, TCP_HANDSHAKE_FAILED],
  ['nothing answers', { ...unreachable, ...nothingElse }, COMPLETELY_DOWN, TCP_HANDSHAKE_FAILED],
  [
    'only domestic sites answer',
    { ...unreachable, ...nothingElse, publicHttpProbes: [http(true, DOMESTIC_PROBE)] },
    INTERNATIONAL_RESTRICTED,
    TCP_HANDSHAKE_FAILED,
  ],
  [
    'somebody else answers in our place',
    { ...noAnswer, tlsTest: tls('SSL routines: wrong version') },
    KELVRA_BLOCKED,
    TLS_HANDSHAKE_FAILED,
  ],
  ['our server is in trouble', { healthCheck: http(false) }, KELVRA_SERVICE_ERROR, HTTP_REQUEST_FAILED],
  ['only a server on the device answers', { ...offline, publicHttpProbes: [] }, COMPLETELY_DOWN, NONE],
])('when %s', (_case, results, connectivityLevel, reason) => {
  // Merges one level deep, so a case replaces an entry such as `tcpTests` as a whole. Where two
  // sets are combined, the later one wins: with `nothingElse` after `unreachable`, Google and
  // Cloudflare fail as well.
  const conclusion = analyzeDiagnosisConclusion({ ...allWell, ...results })
  expect(conclusion).toMatchObject({ connectivityLevel, reason, intermediateIssues: [] })
  // Only a healthy network comes without advice.
  expect(conclusion.suggestedActions.length > 0).toBe(connectivityLevel !== HEALTHY)
})

it('notes what is odd and does no harm', () => {
  const ping = (code: string) => ({ target: '', success: false, error: '', code }) as const
  const find = (results: Partial<NetworkDoctorResults>) =>
    analyzeDiagnosisConclusion({ ...allWell, ...results }).intermediateIssues
  // The secure connection and the health check stay successful, which makes the failed TCP test
  // and the lost ping odd rather than fatal. The lookup's 3500 ms lie above the limit of 3000.
  expect(
    find({ tcpTests: reach(false), pingDomain: ping('1'), dns: { ...allWell.dns, durationMs: 3500 } }),
  ).toEqual([
    'The TCP test failed, but the secure connection works',
    'Ping is blocked, which does no harm',
    'Finding our servers took long (3,500 ms)',
  ])
  expect(find({ pingDomain: ping('PING_UNAVAILABLE') })).toEqual([])
})

/**
 * Copied before `beforeEach` replaces the hooks, so that `afterEach` can put them back.
 */
const hooksBefore = { ...requestHelper }
// Stands at the top level, so it also runs before each case of the table above.
beforeEach(() => {
  vi.useFakeTimers()
  updateInterceptorRequestHelper({
    getDevSettingsPersistAtom: async () => ({ enabled: false }),
    getSettingsPersistAtom: async () => ({}),
    getSettingsValuePersistAtom: async () => ({}),
    getIpTableConfig: async () => null,
  })
  // Rejects only after the time that the caller allowed, like a device that notices the silence
  // itself.
  const keepSilent = async ({ timeoutMs = Infinity }: { timeoutMs?: number }) => {
    await wait(timeoutMs)
    throw new RequestError({ kind: 'timeout', message: 'No reply', code: 'ETIMEDOUT' })
  }
  for (const call of ['send', 'lookup', 'ping', 'describeNetwork'] as const) {
    vi.spyOn(platform.requests, call).mockImplementation(keepSilent)
  }
  // Never settles, not even after a timeout, so the diagnosis has to give up waiting on its own.
  vi.spyOn(platform.requests, 'connect').mockReturnValue(new Promise(() => {}))
})
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
  requestHelper.overrideMethods(hooksBefore)
})

it('ends within a minute where nothing answers, and even where the device never tells that', async () => {
  const run = runNetworkDoctor()
  await vi.advanceTimersByTimeAsync(60_000)
  // `run` comes first and wins if it has ended. If it hasn't, the rejection fails the test at
  // once, where a plain `await` would hang.
  const { results, summary } = await Promise.race([run, Promise.reject(new Error('Still running'))])
  // The mocked `connect` gives no error at all, so this code can only come from the side that
  // waited for it.
  expect(results.tcpTests.yourApi.errorCode).toBe('LIBRARY_TIMEOUT')
  expect(summary.conclusion.connectivityLevel).toBe(COMPLETELY_DOWN)
})

it('takes a server that accepts a connection and keeps silent for one in trouble', async () => {
  // The name and the TCP connection work, while the other calls still time out. A handshake that
  // fails without a word about a certificate leads `findLayer` to `http`.
  vi.mocked(platform.requests.lookup).mockResolvedValue({ addresses: ['192.0.2.1'] })
  vi.mocked(platform.requests.connect).mockResolvedValue({ elapsedMs: 1 })
  const run = runNetworkDoctor()
  await vi.advanceTimersByTimeAsync(60_000)
  expect((await run).summary.conclusion.reason).toBe(HTTP_REQUEST_FAILED)
})

it('runs one check at a time, and a new one each time it is asked', async () => {
  const { serviceNetworkDoctor } = createTestBackground().backgroundApi
  // The second round shows that the service is free again after a diagnosis has ended.
  for (const round of [1, 2]) {
    // The first call sets `isRunning` before it waits for anything, so the second one finds it set
    // and returns.
    const runs = [serviceNetworkDoctor.runNetworkDiagnostics(), serviceNetworkDoctor.runNetworkDiagnostics()]
    await vi.advanceTimersByTimeAsync(1500)
    // Comes in the middle of a diagnosis, where it must leave the status at `running`.
    await serviceNetworkDoctor.settleNetworkDiagnostics()
    expect(await networkDoctorStateAtom.get()).toMatchObject({
      status: 'running',
      progress: { percentage: 25, message: 'Looking for our servers' },
      result: null,
    })
    await vi.advanceTimersByTimeAsync(60_000)
    await Promise.all(runs)
    // The calls add up over the rounds: one after the first and two after the second, although
    // each round asks twice.
    expect(platform.requests.lookup).toHaveBeenCalledTimes(round)
    expect((await networkDoctorStateAtom.get()).status).toBe('completed')
  }
  // Now that the diagnosis has ended, the status goes back to `idle` and the result stays.
  await serviceNetworkDoctor.settleNetworkDiagnostics()
  expect(await networkDoctorStateAtom.get()).toMatchObject({ status: 'idle', result: { metrics: {} } })
})
