import { useIntl } from 'react-intl'
import type { AddressInputValue } from '@kit/components/AddressInput/AddressInputValue'
import { ADDRESS_BOOK_NAME_MAX_LENGTH } from '@shared/constants/addressBook'
import { ETranslations } from '@shared/locale/ETranslations'
import type { AddressBookItem } from '@shared/types/addressBookItem'

/** What an entry's fields have to be: true, or what is wrong. `id` is missing for a new one. */
export function useEntryRules({ items, id }: { items: readonly AddressBookItem[]; id?: string }) {
  const { formatMessage } = useIntl()
  const isTaken = (field: 'name' | 'address', text: string) =>
    items.some((item) => item.id !== id && item[field].toLowerCase() === text.toLowerCase())

  return {
    checkName: (typed: string): true | string => {
      const name = typed.trim()
      const max = ADDRESS_BOOK_NAME_MAX_LENGTH
      if (!name) return formatMessage({ id: ETranslations.address_book_add_address_name_empty_error })
      if (name.length > max) return formatMessage({ id: ETranslations.send_too_long }, { max })
      return (
        !isTaken('name', name) || formatMessage({ id: ETranslations.address_book_add_address_name_exists })
      )
    },
    checkAddress: ({ pending, resolved, validateError }: AddressInputValue): true | string => {
      if (pending) return true
      if (!resolved) {
        const id = ETranslations.address_book_add_address_address_invalid_error
        return validateError?.message ?? formatMessage({ id })
      }
      return (
        !isTaken('address', resolved) ||
        formatMessage({ id: ETranslations.address_book_add_address_address_exists })
      )
    },
  }
}
