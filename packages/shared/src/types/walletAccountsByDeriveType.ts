import type { AccountAddressDetail } from '@shared/types/accountAddressDetail'
import type { AccountDeriveInfo } from '@shared/types/accountDeriveInfo'
import type { DBAccount } from '@shared/types/dbAccount'

/** An account that is stored, or one that was only derived. */
export type WalletAccount = {
  deriveType: string
  deriveInfo?: AccountDeriveInfo
  account: DBAccount & { displayAddress?: string; addressDetail?: AccountAddressDetail }
}

/** Accounts of one wallet on one network. */
export type WalletAccountsByDeriveType = Record<string, WalletAccount[]>
