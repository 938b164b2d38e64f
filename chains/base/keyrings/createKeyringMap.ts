import type { CoreChainScopeBase } from '../core/CoreChainScopeBase'
import type { PreparedAccount, PrepareImportedAccountsParams, PrepareWatchingAccountsParams } from '../types'
import type { KeyringMap } from '../VaultBase'
import { KeyringExternalBase } from './KeyringExternalBase'
import { KeyringHdBase } from './KeyringHdBase'
import { KeyringImportedBase } from './KeyringImportedBase'
import { KeyringWatchingBase } from './KeyringWatchingBase'
import { KeyringWithoutKeys } from './KeyringWithoutKeys'

/**
 * A chain names the keyrings that do something its own way, and `undefined` for a kind of wallet that it doesn't offer.
 * The others need its key code only.
 */
export function createKeyringMap({
  scope,
  onlyAvailableOnCertainNetworks,
  ...own
}: Partial<KeyringMap> & {
  /** None where only devices hold keys. */
  scope?: CoreChainScopeBase
  /** Where each network has addresses of its own. */
  onlyAvailableOnCertainNetworks?: boolean
}): KeyringMap {
  class KeyringHd extends KeyringHdBase {
    override readonly coreApi = scope?.hd
  }
  class KeyringImported extends KeyringImportedBase {
    override readonly coreApi = scope?.imported

    override prepareAccounts(params: PrepareImportedAccountsParams): Promise<PreparedAccount[]> {
      return this.basePrepareAccountsImported(params, { onlyAvailableOnCertainNetworks })
    }
  }
  class KeyringWatching extends KeyringWatchingBase {
    override prepareAccounts(params: PrepareWatchingAccountsParams): Promise<PreparedAccount[]> {
      return this.basePrepareSimpleWatchingAccounts(params, { onlyAvailableOnCertainNetworks })
    }
  }
  return {
    hd: scope ? KeyringHd : KeyringWithoutKeys,
    qr: undefined,
    hw: undefined,
    imported: scope ? KeyringImported : KeyringWithoutKeys,
    watching: KeyringWatching,
    external: KeyringExternalBase,
    ...own,
  }
}
