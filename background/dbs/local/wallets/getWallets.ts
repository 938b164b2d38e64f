/*
 * Builds the wallet list in steps: drop what shouldn't be listed, set hidden wallets apart if
 * nesting is wanted, refill the rest and sort them. Records the caller has loaded already are used
 * in place of a database read.
 */
import { accountHelpers } from '@shared/accounts/accountHelpers'
import type { DBIndexedAccount } from '@shared/types/dbIndexedAccount'
import type { DBWallet } from '@shared/types/dbWallet'
import type { RefilledDevice, RefilledWallet } from '@shared/types/refilledRecords'
import { getSingletonAccountsOfWallet } from '../accounts/getAccounts'
import { getIndexedAccountsOfWallet } from '../accounts/getIndexedAccounts'
import { getAllDevices } from '../devices/getDevices'
import { copyRecord } from '../storage/copyRecord'
import type { LocalDbReader } from '../storage/LocalDatabase'
import { refillWalletInfo } from './refillWalletInfo'

export type WalletListOptions = {
  /** Puts hidden wallets under the standard wallet of their device. */
  nestedHiddenWallets?: boolean
  ignoreEmptySingletonWalletAccounts?: boolean
  includingAccounts?: boolean
  ignoreNonBackedUpWallets?: boolean
  // What the caller has loaded already.
  allWallets?: DBWallet[]
  allDevices?: RefilledDevice[]
  allIndexedAccounts?: DBIndexedAccount[]
}

export function getWallets({
  db,
  isTempWalletRemoved,
  nestedHiddenWallets,
  ignoreEmptySingletonWalletAccounts,
  includingAccounts,
  ignoreNonBackedUpWallets,
  allWallets = db.getAll({ store: 'Wallet' }).map(copyRecord),
  allDevices = getAllDevices({ db }),
  allIndexedAccounts,
}: WalletListOptions & {
  db: LocalDbReader
  isTempWalletRemoved: (args: { wallet: DBWallet }) => boolean
}): { wallets: RefilledWallet[] } {
  // Runs before nesting, so an expired temporary wallet is missing from its parent's hidden list
  // as well.
  const isListed = (wallet: DBWallet) => {
    const { id: walletId, backuped, accounts } = wallet
    if (isTempWalletRemoved({ wallet })) return false
    // Only HD wallets are held back for lacking a backup; hardware and other wallets pass whatever
    // their flag says.
    if (ignoreNonBackedUpWallets && accountHelpers.isHdWallet({ walletId }) && !backuped) return false
    const isEmpty = accountHelpers.isOthersWallet({ walletId }) && accounts.length === 0
    return !(ignoreEmptySingletonWalletAccounts && isEmpty)
  }
  // Without nesting this is false throughout, and hidden wallets stay in the main list beside
  // their parents.
  const isNested = (wallet: DBWallet) =>
    Boolean(nestedHiddenWallets && wallet.associatedDevice && accountHelpers.isHwHiddenWallet({ wallet }))

  // Single-account wallets hold their accounts directly, the others through indexed accounts, so
  // the result fills one of two fields.
  const getAccounts = ({ id: walletId }: DBWallet) =>
    accountHelpers.isOthersWallet({ walletId })
      ? { dbAccounts: getSingletonAccountsOfWallet({ db, walletId }).accounts }
      : { dbIndexedAccounts: getIndexedAccountsOfWallet({ db, walletId, allIndexedAccounts }).accounts }
  const refill = (wallet: DBWallet, hiddenWallets?: RefilledWallet[]): RefilledWallet => ({
    ...refillWalletInfo({ wallet, allDevices, hiddenWallets }),
    ...(includingAccounts && getAccounts(wallet)),
  })

  const listed = allWallets.filter(isListed)
  const hidden = listed.filter(isNested)
  // A hidden wallet's id begins with its parent's id. The device alone wouldn't do, since it may
  // have both a hardware and a QR wallet, each with hidden ones. A nested wallet whose parent
  // isn't listed appears nowhere.
  const getHiddenWallets = ({ id, associatedDevice }: DBWallet) =>
    hidden
      .filter((wallet) => wallet.associatedDevice === associatedDevice && wallet.id.startsWith(id))
      .map((wallet) => refill(wallet))
  // A wallet with a device gets a hidden list even if it is empty; one without a device gets no
  // such field.
  const wallets = listed
    .filter((wallet) => !isNested(wallet))
    .map((wallet) => refill(wallet, wallet.associatedDevice ? getHiddenWallets(wallet) : undefined))
  // Sorting comes after refilling because walletOrder is worked out there. The nested lists keep
  // the order of allWallets.
  return { wallets: wallets.toSorted(walletSortFn) }
}

export const walletSortFn = (a: RefilledWallet, b: RefilledWallet): number => a.walletOrder - b.walletOrder
