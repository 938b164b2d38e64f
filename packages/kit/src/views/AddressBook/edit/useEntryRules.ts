/*
 * Checks the name and the address of an entry against their own limits and against the other saved
 * entries. Both checks return true or a translated message, the form in which validation rules
 * report errors.
 */
import { useIntl } from 'react-intl'
import type { AddressInputValue } from '@kit/components/AddressInput/AddressInputValue'
import { ADDRESS_BOOK_NAME_MAX_LENGTH } from '@shared/constants/addressBook'
import { ETranslations } from '@shared/locale/ETranslations'
import { isSameAddress } from '@shared/networks/foldAddressCase'
import type { AddressBookItem } from '@shared/types/addressBookItem'

/** What an entry's fields have to be: true, or what is wrong. `id` is missing for a new one. */
export function useEntryRules({
  items,
  id,
  networkId,
}: {
  items: readonly AddressBookItem[]
  id?: string
  networkId: string
}) {
  const { formatMessage } = useIntl()
  // Without this, an entry saved under its old name would clash with itself.
  const others = items.filter((item) => item.id !== id)

  return {
    checkName: (typed: string): true | string => {
      const name = typed.trim()
      const max = ADDRESS_BOOK_NAME_MAX_LENGTH
      if (!name) return formatMessage({ id: ETranslations.address_book_add_address_name_empty_error })
      // Counted after trimming; a name of exactly `max` characters still passes.
      if (name.length > max) return formatMessage({ id: ETranslations.send_too_long }, { max })
      // Case doesn't count: "exchange" clashes with "Exchange".
      return (
        !others.some((item) => item.name.toLowerCase() === name.toLowerCase()) ||
        formatMessage({ id: ETranslations.address_book_add_address_name_exists })
      )
    },
    checkAddress: ({ pending, resolved, validateError }: AddressInputValue): true | string => {
      // No error is shown while the check is still running. The form holds back saving by itself
      // until there is a resolved address.
      if (pending) return true
      if (!resolved) {
        const id = ETranslations.address_book_add_address_address_invalid_error
        return validateError?.message ?? formatMessage({ id })
      }
      // Compares with entries on other networks too, as `item.networkId` isn't looked at.
      return (
        !others.some((item) => isSameAddress({ networkId, address: resolved, other: item.address })) ||
        formatMessage({ id: ETranslations.address_book_add_address_address_exists })
      )
    },
  }
}
