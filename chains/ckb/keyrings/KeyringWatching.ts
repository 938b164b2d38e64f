/*
 * Prepares watched accounts through the shared base, first bringing the address to the form that
 * the hardware keyring also stores.
 */
import { KeyringWatchingBase } from '../../base/keyrings/KeyringWatchingBase'
import type { PreparedAccount, PrepareWatchingAccountsParams } from '../../base/types'
import { toAccountAddress } from '../addresses/ckbAddress'

export class KeyringWatching extends KeyringWatchingBase {
  override prepareAccounts(params: PrepareWatchingAccountsParams): Promise<PreparedAccount[]> {
    return this.basePrepareSimpleWatchingAccounts({ ...params, address: toAccountAddress(params.address) })
  }
}
