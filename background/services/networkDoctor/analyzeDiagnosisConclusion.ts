/*
 * Turns the results of the single probes into one verdict: how far the device gets, why the wallet
 * server stays out of reach, and what the user can do. A health check that succeeded on a
 * connected device settles it early. Otherwise the failing layer is found first, and then weighed
 * against the other probes to choose the level. The notes on oddities go along in both cases.
 */
import { EKelvraFailureReason, ENetworkConnectivityLevel } from '@shared/enums/networkDoctor'
import { ETranslations } from '@shared/locale/ETranslations'
import { appLocale } from '@shared/locale/appLocale'
import type { DiagnosisConclusion, NetworkDoctorResults } from '@shared/types/networkDoctor'
import { analyzeKelvraFailureLayer } from './analyzeKelvraFailureLayer'
import { detectIntermediateIssues } from './detectIntermediateIssues'
import { DOMESTIC_PROBE } from './doctorConfig'

const { COMPLETELY_DOWN, INTERNATIONAL_RESTRICTED, KELVRA_BLOCKED, KELVRA_SERVICE_ERROR, HEALTHY } =
  ENetworkConnectivityLevel

/** Judges by the wallet server first, and then by what else answers. */
export function analyzeDiagnosisConclusion(results: NetworkDoctorResults): DiagnosisConclusion {
  const { netInfo, healthCheck, publicHttpProbes, tcpTests } = results
  const translate = (id: ETranslations) => appLocale.intl.formatMessage({ id })
  const intermediateIssues = detectIntermediateIssues(results)
  if (healthCheck.success && netInfo.isConnected) {
    return {
      connectivityLevel: HEALTHY,
      reason: EKelvraFailureReason.NONE,
      assessment: HEALTHY,
      summary: translate(ETranslations.global_network_doctor_conclusion_healthy),
      suggestedActions: [],
      intermediateIssues,
    }
  }

  // `isBlocking` and `layer` only steer the choice of the level. What is left in `advice` is the
  // translated summary and actions.
  const { isBlocking, layer, reason, ...advice } = analyzeKelvraFailureLayer(results)
  const answering = publicHttpProbes.filter(({ success }) => success).map(({ label }) => label)
  const isAbroadReached =
    answering.some((label) => label !== DOMESTIC_PROBE) ||
    tcpTests.google.success ||
    tcpTests.cloudflare.success
  const findLevel = () => {
    // A server on the device itself answers without any network.
    if (!netInfo.isConnected) return COMPLETELY_DOWN
    if (layer === 'http') return KELVRA_SERVICE_ERROR
    // A refused certificate has `isBlocking` false: somebody answered, so the device isn't offline
    // even if no other probe got through.
    if (isAbroadReached || !isBlocking) return KELVRA_BLOCKED
    // Nothing abroad answered by now, so a label that is left can only be `DOMESTIC_PROBE`.
    return answering.length > 0 ? INTERNATIONAL_RESTRICTED : COMPLETELY_DOWN
  }
  const connectivityLevel = findLevel()
  // The order matters: `advice` comes first, so that the texts for a device without network
  // replace its summary and actions.
  return {
    ...advice,
    // Advice about our servers helps nobody who reaches no server at all.
    ...(connectivityLevel === COMPLETELY_DOWN && {
      summary: translate(ETranslations.global_network_doctor_conclusion_offline),
      suggestedActions: [
        ETranslations.global_network_doctor_action_connect,
        ETranslations.global_network_doctor_action_switch_network_dns,
        ETranslations.global_network_doctor_action_restart,
      ].map(translate),
    }),
    connectivityLevel,
    reason: healthCheck.success ? EKelvraFailureReason.NONE : reason,
    assessment: `${connectivityLevel}, ${healthCheck.success ? 'the wallet server answers' : reason}`,
    intermediateIssues,
  }
}
