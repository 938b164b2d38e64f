import { foldAddressCase } from '@shared/networks/foldAddressCase'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { AddressBookItem } from '@shared/types/addressBookItem'

type Recipient = Pick<AddressBookItem, 'networkId' | 'address'>

const buildKey = ({ networkId, address }: Recipient) =>
  `${networkHelpers.getNetworkImpl({ networkId })}--${address}`

/** The book has each address once, whichever network of its kind it was saved for. Synced: never to change. */
export const getRecipientKey = (recipient: Recipient): string =>
  buildKey({ ...recipient, address: foldAddressCase(recipient) })

/**
 * Where phones with older versions of the app have the recipient. On chains that mind letter case, a wrong address has the
 * same one and would take the right one's place: it is only read there, and deleted.
 */
export const getOldRecipientKey = (recipient: Recipient): string =>
  buildKey({ ...recipient, address: recipient.address.toLowerCase() })
