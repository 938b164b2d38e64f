import { IP_TABLE_PERFORMANCE_IMPROVEMENT_THRESHOLD } from '@shared/ipTable/ipTableConstants'

/**
 * The fastest address if it is worth leaving the domain for it, else "" for the domain. Times are in milliseconds,
 * infinite where nothing answered; undefined when nothing did at all.
 */
export function chooseRoute({
  domainMs,
  addresses,
}: {
  domainMs: number
  addresses: readonly { ip: string; ms: number }[]
}): string | undefined {
  const fastest = addresses.reduce((best, next) => (next.ms < best.ms ? next : best), {
    ip: '',
    ms: Infinity,
  })
  if (fastest.ms === Infinity && domainMs === Infinity) return undefined
  return fastest.ms <= domainMs * (1 - IP_TABLE_PERFORMANCE_IMPROVEMENT_THRESHOLD) ? fastest.ip : ''
}
