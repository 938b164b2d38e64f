import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import type { AddressValidation } from '../types'

const problems = {
  address: ETranslations.send_address_invalid,
  network: ETranslations.send_address_other_network,
  oneCase: ETranslations.send_address_one_letter_case,
}

/** Without a problem where nobody can tell more than that it is no address. */
export const refuseAddress = (problem?: keyof typeof problems): AddressValidation => ({
  isValid: false,
  normalizedAddress: '',
  displayAddress: '',
  problem: problem && appLocale.intl.formatMessage({ id: problems[problem] }),
})
