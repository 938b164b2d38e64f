/*
 * Lists every saved recipient and offers to copy, edit or delete the one that is pressed. The
 * entries come from useAddressBookItems, which loads again when the book's timestamp changes, so
 * the actions here don't touch the list themselves. Adding and editing both lead to the same form
 * page, told apart by the params.
 */
import { useCallback } from 'react'
import { useIntl } from 'react-intl'
import type { AddressBookItemWithNetwork } from '@background/services/addressBook/getItemsWithNetwork'
import { ActionList, HeaderIconButton, Page, useClipboard } from '@components/index'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { ETranslations } from '@shared/locale/ETranslations'
import { EModalAddressBookRoutes, type ModalAddressBookParamList } from '@shared/routes'
import { AddressBookStates } from '../AddressBookStates'
import { AddressBookList } from '../list/AddressBookList'
import { removeAddress } from '../removeAddress'
import { useAddressBookItems } from '../useAddressBookItems'

/** The whole address book. */
export default function ListItem() {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation<ModalAddressBookParamList>()
  const { copyText } = useClipboard()
  const book = useAddressBookItems()
  // Falsy while the book is loading, locked, not safe or empty. The header's add button is hidden
  // then; an empty book has its own button in the list's place.
  const hasItems = book.result?.isSafe && book.result.items.length > 0

  // The network's details are taken off, so the edit route gets the saved fields alone; EditItem
  // finds the entry again by its id. The callback keeps its identity between renders, which lets
  // AddressBookList keep its renderItem.
  const showActions = useCallback(
    ({ network: _network, ...item }: AddressBookItemWithNetwork) =>
      ActionList.show({
        title: item.name,
        items: [
          {
            icon: 'Copy3Outline',
            label: formatMessage({ id: ETranslations.global_copy_address }),
            onPress: () => copyText(item.address),
          },
          {
            icon: 'EditOutline',
            label: formatMessage({ id: ETranslations.global_edit }),
            onPress: () => navigation.push(EModalAddressBookRoutes.EditItemModal, item),
          },
          {
            icon: 'DeleteOutline',
            label: formatMessage({ id: ETranslations.global_delete }),
            destructive: true,
            onPress: () => removeAddress(item),
          },
        ],
      }),
    [formatMessage, copyText, navigation],
  )
  return (
    <Page>
      <Page.Header
        title={formatMessage({ id: ETranslations.address_book_title })}
        headerRight={() =>
          hasItems && (
            <HeaderIconButton
              icon="PlusLargeOutline"
              title={formatMessage({ id: ETranslations.address_book_add_address_title })}
              onPress={() => navigation.push(EModalAddressBookRoutes.EditItemModal)}
            />
          )
        }
      />
      <Page.Body>
        <AddressBookStates book={book}>
          {(items) => <AddressBookList items={items} onPressItem={showActions} />}
        </AddressBookStates>
      </Page.Body>
    </Page>
  )
}
