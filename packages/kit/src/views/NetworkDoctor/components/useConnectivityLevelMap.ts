/*
 * Translates the connectivity levels into texts for the diagnosis report, as a lookup table that
 * is kept between renders.
 */
import { useMemo } from 'react'
import { useIntl } from 'react-intl'
import { ENetworkConnectivityLevel } from '@shared/enums/networkDoctor'
import { ETranslations } from '@shared/locale/ETranslations'

/** What each level is called. */
export function useConnectivityLevelMap(): Record<ENetworkConnectivityLevel, string> {
  const { formatMessage } = useIntl()
  // Built again only when `formatMessage` changes. The `Record` return type makes the compiler
  // demand an entry for each level, so a new enum member needs a text here. KELVRA_BLOCKED shares
  // its translation with the report's title for failed checks, which the report relies on to avoid
  // saying it twice.
  return useMemo(
    () => ({
      [ENetworkConnectivityLevel.COMPLETELY_DOWN]: formatMessage({
        id: ETranslations.global_network_doctor_conclusion_completely_down,
      }),
      [ENetworkConnectivityLevel.INTERNATIONAL_RESTRICTED]: formatMessage({
        id: ETranslations.global_network_doctor_conclusion_access_limited,
      }),
      [ENetworkConnectivityLevel.KELVRA_BLOCKED]: formatMessage({
        id: ETranslations.global_network_doctor_issues_found,
      }),
      [ENetworkConnectivityLevel.KELVRA_SERVICE_ERROR]: formatMessage({
        id: ETranslations.global_network_doctor_conclusion_unknown,
      }),
      [ENetworkConnectivityLevel.HEALTHY]: formatMessage({
        id: ETranslations.global_network_doctor_conclusion_healthy,
      }),
    }),
    [formatMessage],
  )
}
