/*
 * Keeps a signed table of server addresses up to date and stores, by root domain, whether to use
 * the name or one of those addresses. Table and selections lie together in `simpleDb.ipTable`,
 * while the failure counts live in memory and are gone after a restart. `init` registers for
 * failure reports, refreshes an outdated table and schedules a first speed test where one is
 * needed. From then on each report counts against the way it used, and enough of them for the
 * stored selection start another test. A test measures the domain and its addresses side by side,
 * stores what `chooseRoute` picks and then drops the counts of the other addresses.
 */
import { devSettingsPersistAtom } from '@background/states/atoms'
import { KELVRA_API_HOST, KELVRA_TEST_API_HOST } from '@shared/constants/buildSettings'
import { isAnsweredByPage } from '@shared/endpoints/endpoints'
import { KELVRA_HEALTH_CHECK_URL } from '@shared/endpoints/serverCalls'
import { checkIsRecent } from '@shared/helpers/checkIsRecent'
import { describeFailure } from '@shared/ipTable/describeFailure'
import { getSelectedIpForHost } from '@shared/ipTable/getSelectedIpForHost'
import type { IpTableState } from '@shared/ipTable/IpTableConfig'
import { IP_TABLE_INITIAL_SPEED_TEST_DELAY_MS } from '@shared/ipTable/ipTableConstants'
import { isSupportIpTablePlatform } from '@shared/ipTable/isSupportIpTablePlatform'
import { setReportRequestFailureCallback } from '@shared/ipTable/reportRequestFailure'
import type { RequestFailureReport } from '@shared/ipTable/reportRequestFailure'
import { testDomainSpeed, testIpSpeed } from '@shared/ipTable/speedTests'
import { defaultLogger } from '@shared/logger/defaultLogger'
import { isSniSupported } from '@shared/request/sniRequest'
import { backgroundMethod } from '../../api/backgroundMethod'
import { runAndLogFailure } from '../../api/runAndLogFailure'
import { ServiceBase } from '../../api/ServiceBase'
import { chooseRoute } from './chooseRoute'
import {
  createDomainHealth,
  getCooldown,
  getEndpointHealth,
  restartCounting,
  shouldTriggerSpeedTest,
} from './domainHealth'
import type { DomainHealth } from './domainHealth'
import { fetchRemoteConfig } from './fetchRemoteConfig'
import { testMultipleTimes } from './testMultipleTimes'

/**
 * `ip` is there only with type "ip". `sniSupported` tells what the platform can do, so it may be
 * true while the domain is in use.
 */
type ConnectionInfo = {
  type: 'domain' | 'ip'
  domain: string
  /** The address in use. */
  ip?: string
  sniSupported: boolean
}

const { request: log } = defaultLogger.ipTable

/** Decides whether our servers are reached by their names or, where those are blocked or slow, at a known address. */
export class ServiceIpTable extends ServiceBase {
  /** By root domain. */
  private readonly health = new Map<string, DomainHealth>()

  /** At start-up, once the first screen stands. */
  @backgroundMethod()
  async init(): Promise<void> {
    if (!(await this.isIpTableEnabled())) return
    log.info({ info: '[IpTable] Initializing service' })
    // Registered before the download is awaited, so that failures in the meantime already count.
    setReportRequestFailureCallback((report) => void this.reportRequestFailure(report))
    if (await this.shouldRefreshConfig()) {
      log.info({ info: '[IpTable] CDN config refresh needed, fetching remote config' })
      const isUpdated = await this.fetchAndMergeRemoteConfig()
      if (isUpdated) log.info({ info: '[IpTable] CDN config updated successfully' })
      else log.info({ info: '[IpTable] CDN config update failed, using local/builtin config' })
      // Also reached when the download failed: the table at hand can be measured just as well.
      this.scheduleSpeedTest('CDN config refreshed')
    } else {
      log.info({ info: '[IpTable] CDN config is up to date' })
      // A selection from an earlier run is enough to go on with. Without one, failures could set
      // nothing off, as `shouldTriggerSpeedTest` needs to know the way in use.
      if (!(await this.hasRuntimeSelections())) this.scheduleSpeedTest('No runtime data')
    }
    log.info({ info: '[IpTable] Service initialized' })
  }

  /** Never in a local start: there the page's own host answers for all servers. */
  async isIpTableEnabled(): Promise<boolean> {
    if (isAnsweredByPage || !isSupportIpTablePlatform()) return false
    // Only an explicit false turns it off; a missing runtime or flag counts as on.
    if ((await this.getConfig()).runtime?.enabled === false) return false
    try {
      // It counts whether or not developer mode is on.
      return !(await devSettingsPersistAtom.get()).settings?.disableIpTableInProd
    } catch (error) {
      const reason = describeFailure(error)
      log.warn({ info: `[IpTable] Failed to check devSettings, defaulting to enabled: ${reason}` })
      return true
    }
  }

  /** How the app reaches our servers now. */
  @backgroundMethod()
  async getConnectionInfo(): Promise<ConnectionInfo> {
    if (isAnsweredByPage) return { type: 'domain', domain: location.host, sniSupported: false }
    const domain = await this.getRootDomain()
    const sniSupported = isSniSupported()
    // A selected address is ignored where SNI isn't supported, and the stored selection isn't even
    // read then.
    const isChosen = sniSupported && (await this.isIpTableEnabled())
    // The lookup takes a host, not a root domain, so one subdomain is asked about and its answer
    // is given for the whole domain.
    const ip = isChosen ? await getSelectedIpForHost(`wallet.${domain}`) : null
    return ip ? { type: 'ip', ip, domain, sniSupported } : { type: 'domain', domain, sniSupported }
  }

  async isUsingIpConnection(): Promise<boolean> {
    return (await this.getConnectionInfo()).type === 'ip'
  }

  /** Takes a newer table over, if our own signer vouches for it. Never rejects. */
  async fetchAndMergeRemoteConfig(): Promise<boolean> {
    try {
      const fetched = await fetchRemoteConfig()
      if (!fetched) {
        log.info({ info: '[IpTable] Skipping CDN config update: fetch failed' })
        return false
      }
      const { verifyIpTableConfigSignature } = await import('@shared/ipTable/verifyIpTableConfigSignature')
      // Checked on the table just as it was fetched, before any of it is merged. A table that
      // fails here leaves the stored state as it was.
      if (!verifyIpTableConfigSignature(fetched)) {
        log.error({ info: '[IpTable] Skipping CDN config update: signature verification failed' })
        return false
      }
      log.info({ info: '[IpTable] Remote config signature verified successfully' })
      const { mergeIpTableConfigs } = await import('@shared/ipTable/mergeIpTableConfigs')
      // Merges into the state handed to the callback, not into one read before the download. The
      // rest of the state, with the selections in `runtime`, is passed on, so a new table doesn't
      // undo the way chosen.
      await this.changeState(({ config, ...state }) => {
        const merged = mergeIpTableConfigs(config, fetched)
        const count = Object.keys(merged.domains).length
        log.info({ info: `[IpTable] Merged config has ${count} domains` })
        return { ...state, config: merged }
      })
      log.info({ info: '[IpTable] CDN config updated successfully' })
      return true
    } catch (error) {
      log.error({ info: `[IpTable] Error in fetchAndMergeRemoteConfig: ${describeFailure(error)}` })
      return false
    }
  }

  /** Counts a request that got no answer. When the way in use fails too often, another is looked for. */
  async reportRequestFailure({
    domain,
    requestType,
    target,
  }: Pick<RequestFailureReport, 'domain' | 'requestType' | 'target'>): Promise<void> {
    if (!(await this.isIpTableEnabled())) return
    const selection = await this.getSelection(domain)
    // From here on nothing is awaited: of failures that come at once, only one may set off a speed test.
    const now = Date.now()
    const health = this.getDomainHealth(domain)
    // Each way has its own counts, so failures of an address that isn't in use bring no speed test
    // closer.
    const endpoint = requestType === 'ip' ? getEndpointHealth(health, target) : health.domainDirect
    endpoint.failureCount++
    endpoint.consecutiveFailures++
    endpoint.lastFailureTime = now
    const { failureCount, consecutiveFailures } = endpoint
    const kind = requestType === 'ip' ? 'IP' : 'Domain'
    const counts = `${kind} failure #${failureCount} (consecutive: ${consecutiveFailures})`
    log.warn({ info: `[IpTable] ${counts} for ${domain} (${target})` })

    if (shouldTriggerSpeedTest({ health, selection, now })) {
      const reason = `Current endpoint failure threshold reached for ${domain}`
      log.error({ info: `[IpTable] ${reason}, triggering speed test` })
      // The cooldown begins here and not when the measuring ends. With a threshold of ten and nine
      // failures counted, the first of twelve more gets here, and the other eleven find the
      // cooldown running.
      restartCounting(health, now)
      // Not awaited, so whoever reports a failure doesn't wait for the measuring.
      this.startSpeedTest(() => this.selectBestEndpointForDomain(domain))
      return
    }
    const cooldown = getCooldown(health, now)
    // Rounded up, so 10,200 ms show as 11s and a cooldown that still runs never shows as 0s.
    const reason = cooldown
      ? `cooldown period (${Math.ceil(cooldown / 1000)}s remaining)`
      : 'current endpoint not failing or threshold not reached'
    log.info({ info: `[IpTable] Speed test not triggered: ${reason}` })
  }

  /** Chooses the way to the servers in use anew. */
  async runFullSpeedTest(): Promise<void> {
    if (!(await this.isIpTableEnabled())) {
      log.info({ info: '[IpTable] Full speed test skipped: IP Table is disabled' })
      return
    }
    log.info({ info: '[IpTable] Starting full speed test' })
    const domain = await this.getRootDomain()
    // Without addresses there is nothing to choose between, so nothing is measured or stored.
    if ((await this.listAddresses(domain)).length > 0) await this.selectBestEndpointForDomain(domain)
    log.info({ info: '[IpTable] Full speed test completed' })
  }

  private async selectBestEndpointForDomain(domain: string): Promise<void> {
    const path = KELVRA_HEALTH_CHECK_URL
    const ips = await this.listAddresses(domain)
    // All ways are measured at the same time, but the runs of each one follow one another. If one
    // measurement rejected, Promise.all would too, and the old selection would stay.
    const [domainMs, addresses] = await Promise.all([
      testMultipleTimes(() => testDomainSpeed(domain, path)),
      Promise.all(
        ips.map(async (ip) => ({
          ip,
          ms: await testMultipleTimes(() => testIpSpeed(ip, domain, path)),
        })),
      ),
    ])
    const choice = chooseRoute({ domainMs, addresses })
    await this.changeState(({ config, runtime }) => {
      // `??` matters below, since "" is a real choice. If an address was selected and the domain
      // now wins, `||` would skip the "" and keep the address.
      const { selections } = runtime ?? {}
      // Where nothing answers the phone is offline, which speaks against no way. Later failures need a choice to judge.
      const selection = choice ?? selections?.[domain] ?? ''
      // The spreads keep the selections of other domains and the `enabled` flag that
      // `isIpTableEnabled` reads.
      return { config, runtime: { ...runtime, selections: { ...selections, [domain]: selection } } }
    })
    // Has to follow the change above, because it reads the selection back from the store. Run
    // earlier, it would keep the counts of the old address.
    await this.cleanupHealthStatsAfterSpeedTest(domain)
  }

  /** Addresses that are no longer in use start anew if they are chosen again. */
  private async cleanupHealthStatsAfterSpeedTest(domain: string): Promise<void> {
    const selection = await this.getSelection(domain)
    const { ipEndpoints } = this.getDomainHealth(domain)
    // With "" or no selection no address matches, so all of them go. The counts of the domain
    // itself aren't touched.
    const unused = [...ipEndpoints.keys()].filter((ip) => ip !== selection)
    if (unused.length === 0) return
    const kept = selection ? `keeping ${selection}` : 'using domain'
    log.info({ info: `[IpTable] Cleanup: Removing health stats for ${unused.length} unused IPs (${kept})` })
    for (const ip of unused) ipEndpoints.delete(ip)
  }

  private scheduleSpeedTest(reason: string): void {
    log.info({ info: `[IpTable] Speed test scheduled: ${reason}` })
    // `runFullSpeedTest` asks again whether the table is enabled, so turning it off during the
    // delay still prevents the test.
    setTimeout(() => this.startSpeedTest(() => this.runFullSpeedTest()), IP_TABLE_INITIAL_SPEED_TEST_DELAY_MS)
  }

  private startSpeedTest(run: () => Promise<void>): void {
    void runAndLogFailure('The ways to the servers could not be compared', run)
  }

  private getConfig(): Promise<IpTableState> {
    return this.backgroundApi.simpleDb.ipTable.getConfig()
  }

  private changeState(change: (state: IpTableState) => IpTableState): Promise<void> {
    return this.backgroundApi.simpleDb.ipTable.changeState(change)
  }

  /** Whether the table is older than it may get. */
  private async shouldRefreshConfig(): Promise<boolean> {
    const { generated_at: generatedAt, ttl_sec: lifetime } = (await this.getConfig()).config
    // The lifetime is in seconds and the check takes milliseconds: 3600 becomes 3,600,000.
    return !checkIsRecent(Date.parse(generatedAt), lifetime * 1000)
  }

  private async hasRuntimeSelections(): Promise<boolean> {
    // Counts the keys and not the values, so a stored "" is a selection too.
    return Object.keys((await this.getConfig()).runtime?.selections ?? {}).length > 0
  }

  /** An address, "" for the domain itself, undefined before the first choice. */
  private async getSelection(domain: string): Promise<string | undefined> {
    return (await this.getConfig()).runtime?.selections?.[domain]
  }

  private async listAddresses(domain: string): Promise<string[]> {
    const { domains } = (await this.getConfig()).config
    // The domain may come from a failure report. An inherited name such as "constructor" would
    // otherwise yield something without endpoints, and an unknown one undefined.
    return Object.hasOwn(domains, domain) ? domains[domain].endpoints.map(({ ip }) => ip) : []
  }

  private async getRootDomain(): Promise<string> {
    const { enabled, settings } = await devSettingsPersistAtom.get()
    // The test endpoint needs developer mode as well as its own switch, unlike
    // `disableIpTableInProd`, which counts alone.
    return enabled && settings?.enableTestEndpoint ? KELVRA_TEST_API_HOST : KELVRA_API_HOST
  }

  /**
   * Callers get the stored object itself and change its counts in place. A domain seen for the
   * first time gets an entry, whether or not the table lists it.
   */
  private getDomainHealth(domain: string): DomainHealth {
    const health = this.health.get(domain) ?? createDomainHealth()
    this.health.set(domain, health)
    return health
  }
}
