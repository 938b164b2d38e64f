import { KeyringWatchingBase } from '../../base/keyrings/KeyringWatchingBase'
import type { PreparedAccount, PrepareWatchingAccountsParams } from '../../base/types'

/** An address is of one network; without its key nobody can tell those of the others. */
export class KeyringWatching extends KeyringWatchingBase {
  override prepareAccounts(params: PrepareWatchingAccountsParams): Promise<PreparedAccount[]> {
    return this.basePrepareSimpleWatchingAccounts(params, { onlyAvailableOnCertainNetworks: true })
  }
}
