/*
 * Finds the first step on the way to the wallet server that failed, in the order of name lookup,
 * TCP, TLS and HTTP, and pairs it with a reason and advice. The layers are constants that hold
 * only the ids of texts, which are translated anew on each call. There is no answer for "nothing
 * failed": if all three probes are well, the blame falls on HTTP.
 */
import { EKelvraFailureReason } from '@shared/enums/networkDoctor'
import { ETranslations } from '@shared/locale/ETranslations'
import { appLocale } from '@shared/locale/appLocale'
import type { KelvraFailureLayer, NetworkDoctorResults } from '@shared/types/networkDoctor'

type Layer = Omit<KelvraFailureLayer, 'summary' | 'suggestedActions'> & {
  summary: ETranslations
  suggestedActions: ETranslations[]
}

const dns: Layer = {
  isBlocking: true,
  reason: EKelvraFailureReason.DNS_RESOLUTION_FAILED,
  layer: 'dns',
  summary: ETranslations.global_network_doctor_conclusion_dns_failed,
  suggestedActions: [
    ETranslations.global_network_doctor_action_dns_anomaly,
    ETranslations.global_network_doctor_action_encrypted_dns,
    ETranslations.global_network_doctor_action_switch_network_dns,
  ],
}
const tcp: Layer = {
  isBlocking: true,
  reason: EKelvraFailureReason.TCP_HANDSHAKE_FAILED,
  layer: 'tcp',
  summary: ETranslations.global_network_doctor_conclusion_tcp_failed,
  suggestedActions: [
    ETranslations.global_network_doctor_action_connection_interrupted,
    ETranslations.global_network_doctor_action_alternative_mode,
    ETranslations.global_network_doctor_action_enable_ech,
    ETranslations.global_network_doctor_action_switch_network_tcp,
  ],
}
const http: Layer = {
  isBlocking: false,
  reason: EKelvraFailureReason.HTTP_REQUEST_FAILED,
  layer: 'http',
  summary: ETranslations.global_network_doctor_conclusion_http_failed,
  suggestedActions: [
    ETranslations.global_network_doctor_action_service_unavailable,
    ETranslations.global_network_doctor_action_check_status,
    ETranslations.global_network_doctor_action_try_later,
  ],
}
/**
 * Not blocking, as a certificate can only be refused after somebody has sent one.
 * `analyzeDiagnosisConclusion` therefore gives KELVRA_BLOCKED here, and never COMPLETELY_DOWN
 * while the device is connected.
 */
const tls: Layer = {
  isBlocking: false,
  reason: EKelvraFailureReason.TLS_HANDSHAKE_FAILED,
  layer: 'tls',
  summary: ETranslations.global_network_doctor_conclusion_tls_error,
  suggestedActions: [
    ETranslations.global_network_doctor_action_test_environment,
    ETranslations.global_network_doctor_action_check_datetime,
    ETranslations.global_network_doctor_action_contact_support_persist,
  ],
}

type Probes = Pick<NetworkDoctorResults, 'dns' | 'tcpTests' | 'tlsTest'>

/** The first step that fails: whatever comes after it fails with it. */
function findLayer({ dns: { error }, tcpTests: { yourApi }, tlsTest }: Probes): Layer {
  if (error !== undefined) return dns
  // Both have to fail. A secure connection runs over TCP, so a handshake that worked outweighs a
  // TCP test that didn't.
  if (!yourApi.success && !tlsTest.success) return tcp
  // A handshake that failed for another reason than the certificate, such as a timeout, counts as
  // `http` too: TCP worked, so the server took the connection and then gave no proper reply.
  return tlsTest.success || !tlsTest.isCertificateError ? http : tls
}

/** Where the way to a wallet server that doesn't answer ends, and what the user can do about it. */
export function analyzeKelvraFailureLayer(results: Probes): KelvraFailureLayer {
  const { summary, suggestedActions, ...layer } = findLayer(results)
  const translate = (id: ETranslations) => appLocale.intl.formatMessage({ id })
  return { ...layer, summary: translate(summary), suggestedActions: suggestedActions.map(translate) }
}
