/*
 * Turns the ids left by a finished write into the full answer for whoever created a wallet. It
 * reads the records back from the database, so it has to run after the write, and getWallet fails
 * if the wallet isn't there.
 */
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { getIndexedAccount } from '../accounts/getIndexedAccounts'
import { getWalletDevice } from '../devices/getWalletDevice'
import type { LocalDbReader } from '../storage/LocalDatabase'
import type { CreatedWallet } from './CreatedWallet'
import { getWallet } from './getWallet'

export type AddedWallet = {
  walletId: string
  /**
   * Left out when no account was added. Index 0 is a real account, so the check below compares
   * with undefined.
   */
  addedHdAccountIndex?: number
  isOverrideWallet?: boolean
}

export function buildCreateHDAndHWWalletResult({
  db,
  walletId,
  addedHdAccountIndex: index,
  isOverrideWallet,
}: AddedWallet & { db: LocalDbReader }): CreatedWallet {
  const wallet = getWallet({ db, walletId })
  return {
    wallet,
    indexedAccount:
      index === undefined
        ? undefined
        : getIndexedAccount({ db, id: accountHelpers.buildIndexedAccountId({ walletId, index }) }),
    device: accountHelpers.isHwOrQrWallet({ walletId })
      ? getWalletDevice({ db, dbWallet: wallet })
      : undefined,
    isOverrideWallet,
  }
}
