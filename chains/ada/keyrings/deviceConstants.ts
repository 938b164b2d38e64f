import { AddressType, MAINNET } from '../addresses/writeAddress'

/** What each question to a device says of the chain, in the numbers of the device's protocol. */
export const cardanoConstants = {
  addressType: AddressType.Base,
  /** The way from a phrase to its keys that this wallet goes, too. */
  derivationType: 1,
  protocolMagic: 764_824_073,
  networkId: MAINNET,
} as const

/** An ordinary one, signed by the account's own keys. */
export const ORDINARY_TRANSACTION = 0
