import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import type { AddressValidation } from '../base/types'

const pattern = /^(?:[a-z\d]+[-_])*[a-z\d]+(?:\.(?:[a-z\d]+[-_])*[a-z\d]+)*$/

/** An account is called by its key or by a name. Names end with that of their network. */
export function validateNearAddress({
  text,
  isTestnet,
}: {
  text: string
  isTestnet: boolean
}): AddressValidation {
  const invalid: AddressValidation = { isValid: false, normalizedAddress: '', displayAddress: '' }
  if (text.length < 2 || text.length > 64 || !pattern.test(text)) return invalid
  if (text.endsWith(isTestnet ? '.near' : '.testnet')) {
    return {
      ...invalid,
      problem: appLocale.intl.formatMessage({ id: ETranslations.send_address_other_network }),
    }
  }
  return { isValid: true, normalizedAddress: text, displayAddress: text }
}
