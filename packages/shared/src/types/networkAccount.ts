import type { AccountAddressDetail } from '@shared/types/accountAddressDetail'
import type { RefilledAccount } from '@shared/types/refilledRecords'

/** An account as it is on one network: `address` is the one of that network. */
export type NetworkAccount = RefilledAccount & {
  addressDetail: AccountAddressDetail
}
