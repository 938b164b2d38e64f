export type BtcFreshAddress = {
  /** As the server reports it. */
  name: string
  /** As the app derived it. */
  address?: string
  path: string
  relPath: string
  isDerivedByApp?: boolean
}

type AddressLists = { used: BtcFreshAddress[]; unused: BtcFreshAddress[] }

/** The first unused address of each kind is the next one to take. */
export type BtcFreshAddressRecord = { fresh: AddressLists; change: AddressLists }
