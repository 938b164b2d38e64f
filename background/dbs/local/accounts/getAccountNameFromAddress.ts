/*
 * Turns an address into the names of the wallets and accounts that own it. The owners come from
 * the address index, by wallet id, and are then looked up among the stored records, so names are
 * current.
 */
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { nameWallet } from '@shared/accounts/nameWallet'
import type { DBWallet } from '@shared/types/dbWallet'
import type { LocalDbReader } from '../storage/LocalDatabase'
import { getOrderByWalletType } from '../wallets/getOrderByWalletType'
import { getAddressByNetworkId, getAddressByNetworkImpl } from './addressIndex'

type AddressOwnerName = {
  walletName: string
  accountName: string
  /** Of an indexed account, where there is one. */
  accountId: string
  order: number
}

/** The user's own accounts that have the address, hardware wallets first. */
export function getAccountNameFromAddress({
  db,
  isTempWalletRemoved,
  networkId,
  address,
  normalizedAddress,
}: {
  db: LocalDbReader
  isTempWalletRemoved: (args: { wallet: DBWallet }) => boolean
  networkId: string
  address: string
  normalizedAddress: string
}): AddressOwnerName[] {
  // There is one account per wallet in the result. Where both records name the same wallet, the
  // second one wins, and a missing record adds nothing.
  const owners = {
    ...getAddressByNetworkId({ db, networkId, address })?.wallets,
    ...getAddressByNetworkImpl({ db, networkId, normalizedAddress })?.wallets,
  }
  return Object.entries(owners)
    .flatMap(([walletId, accountId]) => {
      const wallet = db.get({ store: 'Wallet', id: walletId })
      // The owner's id may be of either kind, so indexed accounts are tried first and single
      // accounts after.
      const account =
        db.get({ store: 'IndexedAccount', id: accountId }) ?? db.get({ store: 'Account', id: accountId })
      // The index keeps what was removed.
      if (!wallet || !account || isTempWalletRemoved({ wallet })) return []
      if (accountHelpers.isUrlAccountFn({ accountId })) return []
      // Lower numbers come first: 3 before 6.
      const order = getOrderByWalletType(wallet.type)
      return [{ walletName: nameWallet(wallet), accountName: account.name, accountId, order }]
    })
    .toSorted((a, b) => a.order - b.order)
}
