import { earnHelpers } from '@shared/earn/earnHelpers'
import { ETranslations } from '@shared/locale/ETranslations'

/** What a provider is to those who stake with it. */
export function findProviderRole(providerName: string): ETranslations {
  if (earnHelpers.isValidatorProvider({ providerName })) return ETranslations.earn_validator
  if (earnHelpers.isBabylonProvider({ providerName })) return ETranslations.earn_finality_provider
  return ETranslations.global_protocol
}
