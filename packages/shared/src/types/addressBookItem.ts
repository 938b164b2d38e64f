import type { ServerNetwork } from '@shared/types/serverNetwork'

/** A saved recipient. Name and address are each unique in the book. */
export type AddressBookItem = {
  id: string
  name: string
  address: string
  networkId: string
  memo?: string
  note?: string
  paymentId?: string
  /** May be sent to while only chosen recipients are allowed. */
  isAllowListed?: boolean
  createdAt?: number
  updatedAt?: number
  /** When this address took the place of a former one. */
  addressChangedAt?: number
  /** Joined to loaded items; never stored. */
  network?: ServerNetwork
}
