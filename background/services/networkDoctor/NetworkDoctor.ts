/*
 * Diagnoses the connection to the wallet server in phases and turns the findings into one report.
 * run() first resolves the endpoint and the client, which the later probes share, then goes
 * through network facts, DNS, TCP and TLS, ping, HTTP and the request log. Probes turn a failed
 * request into a result with its error, so that a broken step still leaves the later ones to run.
 * A common deadline, set at the start of run(), shortens the timeouts that pass through limit().
 * At the end, analyzeDiagnosisConclusion judges all results together.
 */
import { platform } from '@platform/index'
import type { NetworkEnvironment } from '@platform/ports/hostProtocol'
import { replyText } from '@platform/ports/replyText'
import { RequestError } from '@platform/ports/requests'
import { EServiceEndpointEnum } from '@shared/endpoints/EServiceEndpointEnum'
import { getEndpointByServiceName, getEndpointsMapByDevSettings } from '@shared/endpoints/endpoints'
import { KELVRA_HEALTH_CHECK_URL } from '@shared/endpoints/serverCalls'
import { EDiagnosticPhase, ENetworkConnectivityLevel } from '@shared/enums/networkDoctor'
import { KelvraError } from '@shared/errors'
import { wait } from '@shared/helpers/timingHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import { appLocale } from '@shared/locale/appLocale'
import { defaultLogger } from '@shared/logger/defaultLogger'
import { getEndpointClient } from '@shared/request/getEndpointClient'
import { getLoggedRequests } from '@shared/request/requestLog'
import type { LoggedRequest } from '@shared/request/requestLog'
import type {
  DnsResult,
  HttpResult,
  NetInfoResult,
  NetworkDoctorReport,
  NetworkDoctorResults,
  PingResult,
  TcpComparison,
  TcpResult,
  TlsResult,
} from '@shared/types/networkDoctor'
import axios from 'axios'
import type { AxiosInstance, AxiosResponse } from 'axios'
import { analyzeDiagnosisConclusion } from './analyzeDiagnosisConclusion'
import { CDN_TRACE_PATH, DEFAULT_CONFIG, publicHosts } from './doctorConfig'
import type { NetworkDoctorConfig } from './doctorConfig'
import { PING_UNAVAILABLE } from './PING_UNAVAILABLE'
import { readFailure } from './readFailure'
import { readTlsFailure } from './readTlsFailure'

const { log } = defaultLogger.networkDoctor

/**
 * The enum's own order gives each phase its index, so the members must stand in the order in which
 * run() reports them, or progress would jump.
 */
const phases = Object.values(EDiagnosticPhase)
/**
 * The index of the last phase, not the count: nine phases give 8, so that the last one comes to
 * 100%.
 */
const totalPhases = phases.length - 1

const messages: Record<EDiagnosticPhase, ETranslations> = {
  INITIALIZING: ETranslations.global_network_doctor_step_device,
  BASIC_NETWORK_INFO: ETranslations.global_network_doctor_step_device,
  DNS_RESOLUTION: ETranslations.global_network_doctor_step_find,
  TCP_TLS_TESTS: ETranslations.global_network_doctor_step_connect,
  PING_TESTS: ETranslations.global_network_doctor_step_connect,
  HTTP_TESTS: ETranslations.global_network_doctor_step_others,
  NETWORK_LOGS: ETranslations.global_network_doctor_step_report,
  GENERATING_REPORT: ETranslations.global_network_doctor_step_report,
  COMPLETED: ETranslations.global_network_doctor_step_report,
}

/** Where nothing answers at all, the user still gets a result within a minute. */
const LONGEST_RUN_MS = 55_000
/**
 * Used as it is, without limit(), since this step comes early in the run.
 */
const NETWORK_ENV_TIMEOUT_MS = 1000

/**
 * JSON.stringify gives undefined for undefined, hence the fallback to an empty text before the
 * cut.
 */
const preview = (data: unknown, length: number): string =>
  (typeof data === 'string' ? data : (JSON.stringify(data) ?? '')).slice(0, length)

/** Runs one diagnosis. A probe never throws: what it met is its result. */
export class NetworkDoctor {
  private readonly config: NetworkDoctorConfig
  private endpoint: URL | undefined
  private client: AxiosInstance | undefined
  private startTime = Date.now()
  /**
   * Until run() sets it there is no deadline, so a probe called on its own keeps its full
   * configured timeout.
   */
  private endsAt = Infinity

  constructor(config: NetworkDoctorConfig) {
    this.config = config
  }

  /**
   * Empty until initialize() has succeeded; testTcpConnectivity refuses such a host.
   */
  private get targetDomain(): string {
    return this.endpoint?.hostname ?? ''
  }

  /**
   * Built on the origin, so a path in the configured endpoint isn't carried over.
   */
  private get healthCheckUrl(): string {
    return this.endpoint ? this.endpoint.origin + KELVRA_HEALTH_CHECK_URL : ''
  }

  /** Phases follow each other, and within one the probes run side by side. */
  async run(): Promise<NetworkDoctorReport> {
    // Wall clock time, for the report's total duration. The deadline below uses performance.now(),
    // which a change of the system clock doesn't move.
    this.startTime = Date.now()
    this.endsAt = performance.now() + LONGEST_RUN_MS
    this.emitProgress(EDiagnosticPhase.INITIALIZING)
    // A failure here rejects the whole run, since the probes that follow need the endpoint's host.
    await this.initialize()

    this.emitProgress(EDiagnosticPhase.BASIC_NETWORK_INFO)
    const netInfo = this.testNetInfo()
    const networkEnv = await this.testNetworkEnv()

    this.emitProgress(EDiagnosticPhase.DNS_RESOLUTION)
    const dns = await this.testDns()

    this.emitProgress(EDiagnosticPhase.TCP_TLS_TESTS)
    const [tcpTests, tlsTest] = await Promise.all([
      this.testTcpConnectivity(this.targetDomain),
      this.testTlsHandshake(),
    ])

    this.emitProgress(EDiagnosticPhase.PING_TESTS)
    // The order of the results is that of the calls: the wallet server's host first, then the
    // extra targets as configured.
    const [pingDomain, ...extraPings] = await Promise.all([
      this.testPing(this.targetDomain),
      ...this.config.extraPingTargets.map((target) => this.testPing(target)),
    ])

    this.emitProgress(EDiagnosticPhase.HTTP_TESTS)
    const [healthCheck, cdnTrace, publicHttpProbes] = await Promise.all([
      this.testHealthCheck(),
      this.testCdnTrace(),
      this.testPublicHttpProbes(),
    ])

    this.emitProgress(EDiagnosticPhase.NETWORK_LOGS)
    const networkLogs = this.collectNetworkLogs()

    this.emitProgress(EDiagnosticPhase.GENERATING_REPORT)
    const report = this.generateReport({
      netInfo,
      networkEnv,
      dns,
      tcpTests,
      tlsTest,
      pingDomain,
      extraPings,
      healthCheck,
      cdnTrace,
      publicHttpProbes,
      networkLogs,
    })
    // Sent once the report exists, so a listener that sees 100% knows that building it didn't
    // fail.
    this.emitProgress(EDiagnosticPhase.COMPLETED)
    return report
  }

  async initialize(): Promise<void> {
    // Both must be there. If the client fails after the endpoint was set, the next call resolves
    // the two again.
    if (this.endpoint && this.client) return
    try {
      this.endpoint = new URL(await getEndpointByServiceName(EServiceEndpointEnum.Wallet))
      this.client = await getEndpointClient({ name: EServiceEndpointEnum.Wallet })
      const facts = `endpoint: ${this.endpoint.origin}, healthCheckUrl: ${this.healthCheckUrl}, targetDomain: ${this.targetDomain}`
      log.info({ info: `🩺 [NetworkDoctor] Initialized endpoint and client - ${facts}` })
    } catch (error) {
      const { error: message } = readFailure(error)
      log.error({ info: `[NetworkDoctor] Failed to initialize endpoint and client - ${message}` })
      throw error
    }
  }

  emitProgress(phase: EDiagnosticPhase): void {
    const { onProgress } = this.config
    // Without a listener the progress isn't logged either.
    if (!onProgress) return
    const phaseIndex = phases.indexOf(phase)
    // With 8 as the last index, index 2 gives 25 and index 3 gives 37.5, rounded to 38.
    const percentage = Math.round((phaseIndex / totalPhases) * 100)
    const message = appLocale.intl.formatMessage({ id: messages[phase] })
    onProgress({ phase, phaseIndex, totalPhases, percentage, message })
    log.info({ info: `[Progress] ${percentage}% - ${phase}: ${message}` })
  }

  testNetInfo(): NetInfoResult {
    const isConnected = platform.reachability.isOnline()
    // Offline means that the internet can't be reached, so false. Online says nothing about that,
    // so null stands for not known.
    return { type: isConnected ? 'unknown' : 'none', isConnected, isInternetReachable: isConnected && null }
  }

  testNetworkEnv(): Promise<NetworkEnvironment> {
    return platform.requests
      .describeNetwork({ timeoutMs: NETWORK_ENV_TIMEOUT_MS })
      .catch(() => ({ ipAddress: null, gateway: null, subnet: null, broadcast: null }))
  }

  async testDns(): Promise<DnsResult> {
    const hostname = this.targetDomain
    const startedAt = performance.now()
    // A failed lookup becomes an empty list of addresses with the error text, and still gets its
    // duration.
    const finding = await platform.requests
      .lookup({ hostname, timeoutMs: this.limit(this.config.timeouts.dns) })
      .then(
        ({ addresses }) => ({ ips: addresses }),
        (error: unknown) => ({ ips: [], error: readFailure(error).error }),
      )
    return { hostname, ...finding, durationMs: this.since(startedAt) }
  }

  /**
   * Races the connection against a guard timer. Both sides resolve with a result for whatever
   * happens, so the race doesn't reject, and the slower side's result is dropped.
   */
  async testTcpConnection(host: string, port: number, timeout: number): Promise<TcpResult> {
    const timeoutMs = this.limit(timeout)
    const connect = async (): Promise<TcpResult> => {
      try {
        const { elapsedMs } = await platform.requests.connect({ host, port, timeoutMs })
        return { host, port, success: true, tcpHandshakeTime: Math.round(elapsedMs) }
      } catch (reason) {
        // A timeout gets a fixed code and names the limit that was in force, which near the end of
        // the run is shorter than the configured one.
        if (reason instanceof RequestError && reason.kind === 'timeout') {
          const error = `Connection timeout after ${timeoutMs}ms`
          return { host, port, success: false, error, errorCode: 'ETIMEDOUT' }
        }
        const { error, code: errorCode } = readFailure(reason)
        return { host, port, success: false, error, errorCode }
      }
    }
    // A device that tells neither success nor failure must not hold the whole run.
    const giveUp = async (): Promise<TcpResult> => {
      // One second later than the connection's own timeout, so that a regular timeout gets to
      // report first: 5000 ms there means 6000 ms here.
      const guardMs = timeoutMs + 1000
      await wait(guardMs)
      const error = `TCP library timeout (forced after ${guardMs}ms) - likely a library bug on iOS`
      return { host, port, success: false, error, errorCode: 'LIBRARY_TIMEOUT' }
    }
    return Promise.race([connect(), giveUp()])
  }

  /** Throws without a host. */
  async testTcpConnectivity(host: string): Promise<TcpComparison> {
    if (!host) {
      const id = ETranslations.global_no_target_host_specified_for_tcp_connectivity_test
      throw new KelvraError(appLocale.intl.formatMessage({ id }))
    }
    // A configured 0 counts as not set and takes the default.
    const timeout = this.config.timeouts.tcp || DEFAULT_CONFIG.timeouts.tcp
    // URL leaves the port empty when it is the scheme's default, and Number('') is 0, so the
    // scheme decides then: 80 for http, else 443. An endpoint with :8443 is tested on 8443.
    const ownPort = Number(this.endpoint?.port) || (this.endpoint?.protocol === 'http:' ? 80 : 443)
    const [yourApi, google, cloudflare] = await Promise.all([
      this.testTcpConnection(host, ownPort, timeout),
      this.testTcpConnection(publicHosts.google, 443, timeout),
      this.testTcpConnection(publicHosts.cloudflare, 443, timeout),
    ])
    // One public host that answers is enough to show that the network works. If all three fail,
    // the trouble is a general one and this stays false.
    const isSelectiveBlocking = !yourApi.success && (google.success || cloudflare.success)
    if (isSelectiveBlocking) {
      log.warn({ info: '[TCP] 🚨 Selective blocking detected! Your API blocked but others work' })
    }
    return { yourApi, google, cloudflare, isSelectiveBlocking }
  }

  /**
   * Sends a whole health check request through the app's client: an answer shows that the
   * handshake worked. The time covers the full request up to its reply or failure.
   */
  async testTlsHandshake(): Promise<TlsResult> {
    const url = this.healthCheckUrl
    const startedAt = performance.now()
    try {
      const { status: statusCode } = await this.askWalletServer(this.config.timeouts.tls)
      return { url, success: true, tlsHandshakeTime: this.since(startedAt), statusCode }
    } catch (error) {
      const failure = readTlsFailure(error)
      const info = `[TLS] ${failure.errorType}: ${failure.error}`
      // Certificate errors are logged as warnings, other failures as errors.
      if (failure.isCertificateError) log.warn({ info })
      else log.error({ info })
      return { url, tlsHandshakeTime: this.since(startedAt), ...failure }
    }
  }

  async testPing(target: string): Promise<PingResult> {
    try {
      const timeoutMs = this.limit(this.config.timeouts.ping)
      const { elapsedMs } = await platform.requests.ping({ host: target, timeoutMs })
      return { target, success: true, timeMs: elapsedMs }
    } catch (reason) {
      const { error, code } = readFailure(reason)
      // Where the platform can't ping at all, the result gets a code of its own, so that this
      // isn't taken for a host that doesn't answer.
      const isUnavailable = reason instanceof RequestError && reason.kind === 'unsupported'
      return { target, success: false, error, code: isUnavailable ? PING_UNAVAILABLE : code }
    }
  }

  async testHealthCheck(): Promise<HttpResult> {
    const url = this.healthCheckUrl
    const startedAt = performance.now()
    try {
      // The timestamp makes the URL differ between calls, so a cache that goes by the full URL has
      // no earlier answer to give.
      const params = { _: 'network_doctor_health', timestamp: Date.now() }
      const { status, data } = await this.askWalletServer(this.config.timeouts.http, params)
      return {
        url,
        success: true,
        status,
        dataPreview: preview(data, 200),
        durationMs: this.since(startedAt),
      }
    } catch (reason) {
      // Present where the server replied and the client rejected the reply. It stays undefined
      // where no reply came, which tells the two kinds of failure apart.
      const status = axios.isAxiosError(reason) ? reason.response?.status : undefined
      const { error } = readFailure(reason)
      return { url, success: false, status, error, durationMs: this.since(startedAt) }
    }
  }

  /** Tells through which place of the network our servers are reached. */
  testCdnTrace(): Promise<HttpResult> {
    // The map is asked for with dev settings off, so this host is chosen independently of the
    // endpoint that the other probes use.
    const { wallet } = getEndpointsMapByDevSettings({ enabled: false })
    return this.probe({ url: wallet + CDN_TRACE_PATH, label: 'cdn_trace', previewLength: 500 })
  }

  async testPublicHttpProbes(): Promise<HttpResult[]> {
    const results: HttpResult[] = []
    // One after the other, unlike the probes of the other phases, so their durations add up. Once
    // the deadline has passed, each further one gets a timeout of 1 ms.
    for (const target of this.config.extraHttpProbes) {
      results.push(await this.probe({ ...target, previewLength: 200 }))
    }
    return results
  }

  collectNetworkLogs(): LoggedRequest[] {
    // The report then holds an empty list, the same as when nothing was logged.
    if (!this.config.enableNetworkLogger) {
      log.info({ info: '[NetworkLogger] Disabled, skipping log collection' })
      return []
    }
    const entries = getLoggedRequests().slice(0, this.config.maxNetworkLogs)
    log.info({ info: `[NetworkLogger] Collected ${entries.length} network requests` })
    entries.forEach((entry, index) => {
      const { method, url, status, duration } = entry
      // A request without a status is marked as open, not as failed: 204 gets the tick, 404 the
      // cross.
      const mark = status === undefined ? '?' : status >= 200 && status < 300 ? '✓' : '✗'
      const request = `${mark} ${method} ${url} [${status ?? 'NO_STATUS'}] [${duration}ms]`
      const place = `[NetworkLogger][${index + 1}/${entries.length}]`
      log.info({ info: `${place} ${request} - Full request data: ${JSON.stringify(entry)}` })
    })
    return entries
  }

  generateReport(results: NetworkDoctorResults): NetworkDoctorReport {
    const conclusion = analyzeDiagnosisConclusion(results)
    // Any level other than HEALTHY makes allCriticalChecksPassed false, even if most probes
    // succeeded.
    const { connectivityLevel, assessment } = conclusion
    // Read once, so that the report's timestamp and its total duration end at the same moment.
    const endTime = Date.now()
    return {
      timestamp: new Date(endTime).toISOString(),
      config: { targetDomain: this.targetDomain, healthCheckUrl: this.healthCheckUrl },
      summary: {
        allCriticalChecksPassed: connectivityLevel === ENetworkConnectivityLevel.HEALTHY,
        assessment,
        conclusion,
      },
      results,
      metrics: {
        totalDurationMs: endTime - this.startTime,
        dnsResolutionMs: results.dns.durationMs,
        tcpHandshakeMs: results.tcpTests.yourApi.tcpHandshakeTime,
        tlsHandshakeMs: results.tlsTest.tlsHandshakeTime,
        httpRequestMs: results.healthCheck.durationMs,
      },
    }
  }

  /** On the way and with the checks of the app's own calls. */
  private async askWalletServer(timeout: number, params?: object): Promise<AxiosResponse<unknown>> {
    // Returns at once after run() has initialized. It lets the TLS and health checks be called on
    // their own too.
    await this.initialize()
    if (!this.client) throw new KelvraError('There is no wallet server')
    // The limit is worked out after initialize(), so time spent there already counts against the
    // deadline.
    return this.client.get(KELVRA_HEALTH_CHECK_URL, { params, timeout: this.limit(timeout) })
  }

  /** A plain request, without what the app adds to its own. */
  private async probe({
    url,
    label,
    previewLength,
  }: {
    url: string
    label: string
    previewLength: number
  }): Promise<HttpResult> {
    const startedAt = performance.now()
    try {
      const reply = await platform.requests.send({ url, timeoutMs: this.limit(this.config.timeouts.http) })
      const { status } = reply
      // A reply with another status arrives here as a normal reply, not as an error, so it is
      // turned into a failed result that keeps its status.
      const isGood = status >= 200 && status < 300
      return {
        url,
        label,
        success: isGood,
        status,
        ...(isGood
          ? { dataPreview: preview(replyText(reply), previewLength) }
          : { error: `Request failed with status code ${status}` }),
        durationMs: this.since(startedAt),
      }
    } catch (reason) {
      // Nothing usable came back, so this result has no status, unlike a reply outside 200 to 299.
      const { error } = readFailure(reason)
      return { url, label, success: false, error, durationMs: this.since(startedAt) }
    }
  }

  /**
   * Expects a start taken from performance.now(); a Date.now() value would give a meaningless
   * difference.
   */
  private since(startedAt: number): number {
    return Math.round(performance.now() - startedAt)
  }

  /** What is left of the run's time, if that is less. Never 0, which would mean no limit. */
  private limit(timeout: number): number {
    // With 3200 ms left, a timeout of 10000 becomes 3200. Past the deadline the rest is negative
    // and becomes 1, so the remaining probes fail fast and the run still ends with a report.
    return Math.max(1, Math.round(Math.min(timeout, this.endsAt - performance.now())))
  }
}
