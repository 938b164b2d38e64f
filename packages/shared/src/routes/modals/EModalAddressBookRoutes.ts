import type { AddressBookItem } from '@shared/types/addressBookItem'

export enum EModalAddressBookRoutes {
  ListItemModal = 'ListItemModal',
  EditItemModal = 'EditItemModal',
  PickItemModal = 'PickItemModal',
}

export type ModalAddressBookParamList = {
  [EModalAddressBookRoutes.ListItemModal]: undefined
  /** An entry with an id is edited; anything else prefills a new one. */
  [EModalAddressBookRoutes.EditItemModal]: Partial<AddressBookItem> | undefined
  [EModalAddressBookRoutes.PickItemModal]: {
    networkId?: string
    searchText?: string
    onPick: (item: AddressBookItem) => void
  }
}
