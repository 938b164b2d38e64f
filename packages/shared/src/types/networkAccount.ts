import type { AccountAddressDetail } from '@shared/types/accountAddressDetail'
import type { DBAccount } from '@shared/types/dbAccount'

/** An account as it is on one network: `address` is the one of that network. */
export type NetworkAccount = DBAccount & {
  addressDetail: AccountAddressDetail
}
