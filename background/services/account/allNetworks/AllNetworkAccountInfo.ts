import type { DBAccount } from '@shared/types/dbAccount'

/** What an account of all networks is on one of them. */
export type AllNetworkAccountInfo = {
  /** Also of an account that doesn't exist yet. */
  accountId: string
  networkId: string
  deriveType: string
  /** The address under which the wallet's server knows the account. Empty while there is none. */
  apiAddress: string
  /** Where the chain has extended public keys. */
  accountXpub?: string
  pub?: string
  /** Missing while there is none. */
  dbAccount?: DBAccount
}
