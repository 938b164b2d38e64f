/*
 * Lets the user choose one recipient and hands it to the opener's onPick. The route's networkId
 * limits the list, and its searchText fills the search bar at the start.
 */
import { useIntl } from 'react-intl'
import type { AddressBookItemWithNetwork } from '@background/services/addressBook/getItemsWithNetwork'
import { Page } from '@components/index'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { ETranslations } from '@shared/locale/ETranslations'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { EModalAddressBookRoutes, ModalAddressBookParamList } from '@shared/routes'
import { AddressBookStates } from '../AddressBookStates'
import { AddressBookList } from '../list/AddressBookList'
import { useAddressBookItems } from '../useAddressBookItems'

/** The user picks a recipient for whatever the opener wants. */
export default function PickItem() {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation()
  const { params } = useAppRoute<ModalAddressBookParamList, EModalAddressBookRoutes.PickItemModal>()
  const { networkId, searchText, onPick } = params
  // Other chains than these write addresses differently on each of their networks.
  const isExact = !networkHelpers.isEvmNetwork({ networkId })
  // For an EVM network isExact is false, so recipients saved on other EVM networks are offered
  // too. For any other network just its own entries are loaded.
  const book = useAddressBookItems(networkId, isExact)
  const pick = (item: AddressBookItemWithNetwork) => {
    // The opener gets the item first, and then this page closes. Should onPick throw, the page
    // stays open.
    onPick(item)
    navigation.pop()
  }
  return (
    <Page>
      <Page.Header title={formatMessage({ id: ETranslations.address_book_title })} />
      <Page.Body>
        <AddressBookStates book={book}>
          {(items) => <AddressBookList items={items} initialSearchText={searchText} onPressItem={pick} />}
        </AddressBookStates>
      </Page.Body>
    </Page>
  )
}
