/*
 * Maps each address book route to a page that is imported on demand; satisfies makes the compiler
 * demand a page for each route.
 */
import { page, type PageTable } from '@kit/routes/pageTable'
import { EModalAddressBookRoutes, type ModalAddressBookParamList } from '@shared/routes'

export const addressBookPages = {
  [EModalAddressBookRoutes.ListItemModal]: page(() => import('./ListItem')),
  [EModalAddressBookRoutes.EditItemModal]: page(() => import('./EditItem')),
  [EModalAddressBookRoutes.PickItemModal]: page(() => import('./PickItem')),
} satisfies PageTable<ModalAddressBookParamList>
