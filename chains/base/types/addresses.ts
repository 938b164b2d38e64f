import type { EAddressEncodings } from '@shared/enums/addressEncodings'
import type { DBAccount } from '@shared/types/dbAccount'
import type { VaultNetworkInfo } from '@shared/types/vaultSettings'

export type BuildAccountAddressDetailParams = {
  networkId: string
  account: DBAccount
  networkInfo: VaultNetworkInfo
  /** Of an account in an outside wallet. */
  externalAccountAddress?: string
}

export type AddressValidation = {
  isValid: boolean
  normalizedAddress: string
  displayAddress: string
  encoding?: EAddressEncodings
  /** What is wrong with it, in words for the user, where the chain can tell more than that it isn't valid. */
  problem?: string
}
