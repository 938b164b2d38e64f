import type { LocalDbTransaction } from '../storage/LocalDatabase'
import { getLiveRecord } from '../storage/readRecords'
import { getSingletonAccountsOfWallet } from './getAccounts'

/**
 * Makes the order that the user gave to single accounts the order of their wallet's list. To be called before the list
 * changes: accounts that were never moved have their places by it, and would pass the moved ones.
 */
export function txSettleAccountOrder({ tx, walletId }: { tx: LocalDbTransaction; walletId: string }): void {
  const wallet = getLiveRecord({ tx, name: 'Wallet', id: walletId })
  // Looked up, not listed: thousands of accounts are added one by one.
  const wasMoved = (id: string) => tx.get({ store: 'Account', id })?.accountOrderSaved !== undefined
  if (!wallet.accounts.some(wasMoved)) return
  const { accounts } = getSingletonAccountsOfWallet({ db: tx, walletId })
  wallet.accounts = [...new Set([...accounts.map(({ id }) => id), ...wallet.accounts])]
  for (const { id } of accounts) getLiveRecord({ tx, name: 'Account', id }).accountOrderSaved = undefined
}
