import type { EAddressInteractionStatus } from '@shared/enums/addressActions'
import type { AddressBookItem } from '@shared/types/addressBookItem'
import type { ServerAddressBadge } from '@shared/types/serverAccount'

/** An address with the same ends as another one: in a history, the two look the same. */
export type LookAlike = {
  address: string
  /** If not, it has only paid the user. Thieves do that, too, so either of the two may be theirs. */
  isKnown: boolean
}

/** What is known of an address, or of the one behind a name. Only what was asked for is set. */
export type AddressQueryResult = {
  /** The text that was looked up. */
  input?: string
  /** "sender": the address is the sender's own, on a chain that refuses that. */
  validStatus?: 'valid' | 'invalid' | 'unknown' | 'sender'
  /** Why it is invalid, in words for the user, where somebody can tell. */
  problem?: string
  /** It is no address, but the name of one that can be chosen there. */
  namedIn?: 'addressBook' | 'accounts'
  /** One of the user's own accounts. */
  walletAccountName?: string
  walletAccountId?: string
  addressBookName?: string
  addressBookId?: string
  /** An entry for one EVM network is found on all of them. */
  savedNetworkId?: string
  /** The user allows it among the recipients of the address book. */
  isAllowListed?: boolean
  /** What the address book has beside the address: at an exchange, it says whose the money is. */
  savedTexts?: Pick<AddressBookItem, 'memo' | 'note' | 'paymentId'>
  /** Of a name: the address in use, at first the first one of all that it stands for. */
  resolveAddress?: string
  resolveOptions?: string[]
  /** What this address could be taken for. */
  lookAlike?: LookAlike
  addressInteractionStatus?: EAddressInteractionStatus
  isContract?: boolean
  addressLabel?: string
  isScam?: boolean
  isCex?: boolean
  addressBadges?: ServerAddressBadge[]
}
