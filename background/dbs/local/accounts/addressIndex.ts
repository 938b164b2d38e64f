/*
 * Works out the ids of address records, reads those records, and lists the entries that an account
 * adds to them. Reading and listing use the same two id builders, so any change to how an id is
 * formed must suit addresses that are already stored. Nothing is written here.
 */
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { SEPERATOR } from '@shared/constants/idSeparator'
import { foldEvmCase } from '@shared/networks/foldEvmCase'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { AccountAddressDetail } from '@shared/types/accountAddressDetail'
import type { DBAccount } from '@shared/types/dbAccount'
import type { DBAddress } from '@shared/types/dbAddress'
import type { LocalDbReader } from '../storage/LocalDatabase'

// An address is known under its network, and under the network's implementation, which may share it among networks.

type AddressOnNetwork = { networkId: string; address: string }
type NormalizedAddress = { networkId: string; normalizedAddress: string }

/** With or without what the chain says about its address. */
type AccountWithAddress = Pick<DBAccount, 'id' | 'indexedAccountId' | 'address' | 'addresses'> & {
  addressDetail?: Pick<AccountAddressDetail, 'address' | 'normalizedAddress'>
}

/**
 * Accounts that belong to one indexed account share its id as ownerId, so they count as one owner.
 */
export type AddressOwner = { addressId: string; walletId: string; ownerId: string }

const idByNetworkId = ({ networkId, address }: AddressOnNetwork) =>
  networkId + SEPERATOR + foldEvmCase({ networkId, text: address })

/**
 * An address saved as '0xAb' on 'evm--1' is found as '0xab' on 'evm--137': the implementation is
 * the same and the case is folded.
 */
const idByNetworkImpl = ({ networkId, normalizedAddress }: NormalizedAddress) =>
  networkHelpers.getNetworkImpl({ networkId }) +
  SEPERATOR +
  foldEvmCase({ networkId, text: normalizedAddress })

export const getAddressByNetworkId = ({
  db,
  ...address
}: AddressOnNetwork & { db: LocalDbReader }): DBAddress | undefined =>
  db.get({ store: 'Address', id: idByNetworkId(address) })

export const getAddressByNetworkImpl = ({
  db,
  ...address
}: NormalizedAddress & { db: LocalDbReader }): DBAddress | undefined =>
  db.get({ store: 'Address', id: idByNetworkImpl(address) })

/** What the index is to know of an account. The accounts that stand for something else have no address of their own. */
export function getAddressOwners({
  networkId,
  account,
}: {
  networkId?: string
  account: AccountWithAddress
}): AddressOwner[] {
  // Without a network there is no key to file the address under, so the answer is empty.
  const accountId = account.id
  if (
    !networkId ||
    networkHelpers.isAllNetwork({ networkId }) ||
    accountHelpers.isAllNetworkMockAccount({ accountId }) ||
    accountHelpers.isUrlAccountFn({ accountId })
  ) {
    return []
  }
  // The chain's own answer goes first, then the address stored for this network, then the general
  // one. An empty string counts as missing at each step.
  const address = account.addressDetail?.address || account.addresses[networkId] || account.address
  if (!address) return []
  // Without a normalized form the address itself serves for both entries.
  const normalizedAddress = account.addressDetail?.normalizedAddress || address
  const owner = {
    walletId: accountHelpers.getWalletIdFromAccountId({ accountId }),
    ownerId: account.indexedAccountId || accountId,
  }
  return [
    { ...owner, addressId: idByNetworkId({ networkId, address }) },
    { ...owner, addressId: idByNetworkImpl({ networkId, normalizedAddress }) },
  ]
}
