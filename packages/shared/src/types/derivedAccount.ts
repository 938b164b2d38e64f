import type { AccountDeriveInfo } from '@shared/types/accountDeriveInfo'
import type { NetworkAccount } from '@shared/types/networkAccount'

/** One derivation type of a chain with the account it gives, if that was created. */
export type DerivedAccount = {
  /** The key of the way in the chain's settings, such as "default" or "BIP84". */
  deriveType: string
  deriveInfo: AccountDeriveInfo
  account?: NetworkAccount
}
