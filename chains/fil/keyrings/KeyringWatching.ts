/*
 * Prepares accounts that are watched by address alone, and marks them as available on certain
 * networks only.
 */
import { KeyringWatchingBase } from '../../base/keyrings/KeyringWatchingBase'
import type { PreparedAccount, PrepareWatchingAccountsParams } from '../../base/types'

export class KeyringWatching extends KeyringWatchingBase {
  override prepareAccounts(params: PrepareWatchingAccountsParams): Promise<PreparedAccount[]> {
    return this.basePrepareSimpleWatchingAccounts(params, { onlyAvailableOnCertainNetworks: true })
  }
}
