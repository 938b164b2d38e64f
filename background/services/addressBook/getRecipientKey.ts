import { networkHelpers } from '@shared/networks/networkHelpers'
import type { AddressBookItem } from '@shared/types/addressBookItem'

/** The book has each address once, whichever network of its kind it was saved for. Synced: never to change. */
export const getRecipientKey = ({
  networkId,
  address,
}: Pick<AddressBookItem, 'networkId' | 'address'>): string =>
  `${networkHelpers.getNetworkImpl({ networkId })}--${address.toLowerCase()}`
