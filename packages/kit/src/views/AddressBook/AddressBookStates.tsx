/*
 * Decides what the address book page shows: loading or retry, a locked notice, a warning with a
 * reset, or the entries themselves. The checks run in that order, so the entries reach `children`
 * only from a result that is unlocked and safe.
 */
import type { ReactNode } from 'react'
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { AddressBookItemWithNetwork } from '@background/services/addressBook/getItemsWithNetwork'
import { Empty } from '@components/index'
import { PageLoading } from '@kit/components/LazyLoadPage/PageLoading'
import { askQuestion } from '@kit/utils/askQuestion'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { ETranslations } from '@shared/locale/ETranslations'
import type { AddressBookItems } from './useAddressBookItems'

/**
 * Stands in for the whole list. The entries aren't shown here, and the button offers a reset,
 * which runs only once the user has confirmed it.
 */
function UnsafeAddressBook() {
  const { formatMessage } = useIntl()
  const resetText = formatMessage({ id: ETranslations.address_book_reset })
  const reset = async () => {
    const isSure = await askQuestion({
      title: resetText,
      description: formatMessage({ id: ETranslations.address_book_reset_desc }),
      tone: 'destructive',
      onConfirmText: formatMessage({ id: ETranslations.global_reset }),
    })
    if (isSure) await tryWithToast(() => backgroundApiProxy.serviceAddressBook.resetItems())
  }
  return (
    <Empty
      flex={1}
      icon="ShieldFailureSolid"
      iconProps={{ color: '$iconCritical' }}
      title={formatMessage({ id: ETranslations.address_book_unsafe_title })}
      description={formatMessage({ id: ETranslations.address_book_unsafe_desc })}
      buttonProps={{ children: resetText, onPress: reset }}
    />
  )
}

/** Shows what is in the way of the address book, or what it holds. */
export function AddressBookStates({
  book: { result, isLoading, run },
  children,
}: {
  book: AddressBookItems
  /**
   * A function rather than ready elements, so that the list is built only when there are items to
   * show.
   */
  children: (items: AddressBookItemWithNetwork[]) => ReactNode
}) {
  const { formatMessage } = useIntl()
  // `isLoading` counts only while there is no result, so a reload doesn't replace entries that are
  // already on screen.
  if (!result) return <PageLoading isLoading={isLoading} onRetry={run} />
  if (result.isLocked) {
    return (
      <Empty
        flex={1}
        icon="LockOutline"
        title={formatMessage({ id: ETranslations.address_book_title })}
        description={formatMessage({ id: ETranslations.address_book_locked_desc })}
        buttonProps={{
          children: formatMessage({ id: ETranslations.auth_enter_passcode }),
          // Wrapped so that nothing the button hands to `onPress` reaches `run` as an argument.
          onPress: () => run(),
        }}
      />
    )
  }
  return result.isSafe ? children(result.items) : <UnsafeAddressBook />
}
