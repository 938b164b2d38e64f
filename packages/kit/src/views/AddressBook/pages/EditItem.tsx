/*
 * Opens the form for a new or a saved recipient. The route's params are matched against the loaded
 * book, which settles whether an entry is edited or added, and a network is chosen if the entry
 * has none. The form appears once the book, the list of networks and a network are there.
 */
import { useIntl } from 'react-intl'
import type { AddressBookItemWithNetwork } from '@background/services/addressBook/getItemsWithNetwork'
import { Page } from '@components/index'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import {
  HomeAccountSelectorProviderMirror,
  useActiveAccount,
} from '@kit/states/jotai/contexts/accountSelector'
import { ETranslations } from '@shared/locale/ETranslations'
import { isSameAddress } from '@shared/networks/foldAddressCase'
import type { EModalAddressBookRoutes, ModalAddressBookParamList } from '@shared/routes'
import { AddressBookStates } from '../AddressBookStates'
import { EntryForm } from '../edit/EntryForm'
import { loadBookNetworks } from '../edit/loadBookNetworks'
import { useAddressBookItems } from '../useAddressBookItems'

/** What the page was opened for, or the entry that the address has already. */
function useEntry() {
  const { params = {} } = useAppRoute<ModalAddressBookParamList, EModalAddressBookRoutes.EditItemModal>()
  return (items: AddressBookItemWithNetwork[]) => {
    // An id wins over an address. Without either, the params themselves are the entry.
    const { id, address } = params
    // Another device may have changed it since the list was read.
    if (id) return items.find((item) => item.id === id) ?? params
    const known = items.find((item) => address && isSameAddress({ ...item, other: address }))
    // The known entry keeps its id, so the address is edited rather than added twice. The opener's
    // isAllowListed goes first, even when false: false over a saved true gives false, and
    // undefined leaves true.
    return known ? { ...known, isAllowListed: params.isAllowListed ?? known.isAllowListed } : params
  }
}

function EditEntry() {
  const { formatMessage } = useIntl()
  const findEntry = useEntry()
  const book = useAddressBookItems()
  const { activeAccount } = useActiveAccount({ num: 0 })
  const { result: networkIds } = usePromiseResult(loadBookNetworks, [])
  const entry = findEntry(book.result?.items ?? [])
  const homeId = networkIds?.find((id) => id === activeAccount.network?.id)
  // The entry's own network comes first, then the home account's if the book takes it, then the
  // first of the list.
  const networkId = entry.networkId ?? homeId ?? networkIds?.[0]
  const title = entry.id
    ? ETranslations.address_book_edit_title
    : ETranslations.address_book_add_address_title
  return (
    <Page scrollEnabled>
      <Page.Header title={formatMessage({ id: title })} />
      <AddressBookStates book={book}>
        {(items) =>
          networkIds &&
          networkId && <EntryForm entry={{ ...entry, networkId }} items={items} networkIds={networkIds} />
        }
      </AddressBookStates>
    </Page>
  )
}

/** Adds a recipient, or changes one. */
export default function EditItem() {
  return (
    <HomeAccountSelectorProviderMirror>
      <EditEntry />
    </HomeAccountSelectorProviderMirror>
  )
}
