/*
 * Looks for results that contradict each other or took too long, and makes a translated note of
 * each. The notes keep a fixed order, TCP, ping and then DNS, and the list is empty if nothing is
 * odd.
 */
import { ETranslations } from '@shared/locale/ETranslations'
import { appLocale } from '@shared/locale/appLocale'
import { groupDigits } from '@shared/numbers/groupDigits'
import type { NetworkDoctorResults } from '@shared/types/networkDoctor'
import { PING_UNAVAILABLE } from './PING_UNAVAILABLE'

const SLOW_DNS_MS = 3000

/** Notes on what is odd, but keeps nothing from working. */
export function detectIntermediateIssues({
  dns,
  tcpTests,
  tlsTest,
  pingDomain,
  healthCheck,
}: Pick<NetworkDoctorResults, 'dns' | 'tcpTests' | 'tlsTest' | 'pingDomain' | 'healthCheck'>): string[] {
  const { formatMessage } = appLocale.intl
  const isPingBlocked = !pingDomain.success && pingDomain.code !== PING_UNAVAILABLE
  // Exactly 3000 ms isn't slow yet. A lookup that failed is never called slow, however long it
  // took.
  const isDnsSlow = dns.error === undefined && dns.durationMs > SLOW_DNS_MS
  // A condition that doesn't hold leaves `false` in its place, which the filter takes out.
  return [
    !tcpTests.yourApi.success &&
      tlsTest.success &&
      formatMessage({ id: ETranslations.global_network_doctor_issue_tcp_false_positive }),
    isPingBlocked &&
      healthCheck.success &&
      formatMessage({ id: ETranslations.global_network_doctor_issue_ping_blocked }),
    isDnsSlow &&
      formatMessage(
        { id: ETranslations.global_network_doctor_issue_dns_slow },
        { number: groupDigits(String(dns.durationMs)) },
      ),
  ].filter((issue) => issue !== false)
}
