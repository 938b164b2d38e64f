import { useIntl } from 'react-intl'
import { earnHelpers } from '@shared/earn/earnHelpers'
import { ETranslations } from '@shared/locale/ETranslations'

function findRole(providerName: string) {
  if (earnHelpers.isValidatorProvider({ providerName })) return ETranslations.earn_validator
  if (earnHelpers.isBabylonProvider({ providerName })) return ETranslations.earn_finality_provider
  return ETranslations.global_protocol
}

/** What a provider is to those who stake with it. */
export const useProviderLabel = (providerName: string): string =>
  useIntl().formatMessage({ id: findRole(providerName) })
