import {
  IP_TABLE_SNI_FAILURE_THRESHOLD,
  IP_TABLE_SPEED_TEST_COOLDOWN_MS,
} from '@shared/ipTable/ipTableConstants'

export type EndpointHealth = {
  failureCount: number
  /** Since the last speed test that failures set off. */
  consecutiveFailures: number
  lastFailureTime: number
}

/** How the ways to one domain did since the start of the app. */
export type DomainHealth = {
  domainDirect: EndpointHealth
  ipEndpoints: Map<string, EndpointHealth>
  /** When failures last set one off; 0 before. */
  lastSpeedTestTime: number
}

const createEndpointHealth = (): EndpointHealth => ({
  failureCount: 0,
  consecutiveFailures: 0,
  lastFailureTime: 0,
})

export const createDomainHealth = (): DomainHealth => ({
  domainDirect: createEndpointHealth(),
  ipEndpoints: new Map(),
  lastSpeedTestTime: 0,
})

export function getEndpointHealth({ ipEndpoints }: DomainHealth, ip: string): EndpointHealth {
  const health = ipEndpoints.get(ip) ?? createEndpointHealth()
  ipEndpoints.set(ip, health)
  return health
}

/** Milliseconds until failures may set off the next speed test. A clock that was set back doesn't prolong it. */
export function getCooldown({ lastSpeedTestTime }: DomainHealth, now: number): number {
  const elapsed = now - lastSpeedTestTime
  return elapsed < 0 ? 0 : Math.max(0, IP_TABLE_SPEED_TEST_COOLDOWN_MS - elapsed)
}

/** Whether the way in use has failed so often that another has to be looked for. `selection` is "" for the domain. */
export function shouldTriggerSpeedTest({
  health,
  selection,
  now,
}: {
  health: DomainHealth
  selection: string | undefined
  now: number
}): boolean {
  if (getCooldown(health, now) > 0 || selection === undefined) return false
  const inUse = selection ? health.ipEndpoints.get(selection) : health.domainDirect
  return (inUse?.consecutiveFailures ?? 0) >= IP_TABLE_SNI_FAILURE_THRESHOLD
}

/** A speed test begins: all ways start anew. */
export function restartCounting(health: DomainHealth, now: number): void {
  health.lastSpeedTestTime = now
  for (const endpoint of [health.domainDirect, ...health.ipEndpoints.values()]) {
    endpoint.consecutiveFailures = 0
  }
}
