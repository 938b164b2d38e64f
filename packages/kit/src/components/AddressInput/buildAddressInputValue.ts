import type { AddressQueryResult } from '@background/services/account/profile/AddressQueryResult'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import type { AddressInputValue } from './AddressInputValue'

const problems = {
  invalid: ETranslations.send_address_invalid,
  unknown: ETranslations.send_address_not_checked,
  sender: ETranslations.send_address_own,
}

/** What the form gets to know of a check. */
export function buildAddressInputValue({
  raw,
  result: { validStatus = 'unknown', problem, resolveAddress, isContract },
}: {
  raw: string
  result: AddressQueryResult
}): AddressInputValue {
  if (validStatus === 'valid') {
    return { raw, resolved: resolveAddress ?? raw.trim(), pending: false, isContract }
  }
  const translationId = problems[validStatus]
  const message = problem ?? appLocale.intl.formatMessage({ id: translationId })
  return { raw, pending: false, validateError: { message, translationId } }
}
