import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import type { AddressValidation } from '../base/types'
import { findEvmAccount, parseAddress } from './core/addresses'

/** An address of the network, or of its EVM: that one becomes the account that it stands for here. */
export function validateFilAddress({
  text,
  isTestnet,
}: {
  text: string
  isTestnet: boolean
}): AddressValidation {
  const invalid: AddressValidation = { isValid: false, normalizedAddress: '', displayAddress: '' }
  const address = findEvmAccount({ text, isTestnet }) ?? text
  try {
    if (parseAddress(address).isTestnet === isTestnet) {
      return { isValid: true, normalizedAddress: address, displayAddress: address }
    }
    const id = ETranslations.send_address_other_network
    return { ...invalid, problem: appLocale.intl.formatMessage({ id }) }
  } catch {
    return invalid
  }
}
