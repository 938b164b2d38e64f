/*
 * Leaves work with existing accounts to the shared base, while a request to prepare new ones ends
 * in a promise rejected with NotImplemented.
 */
import { NotImplemented } from '@shared/errors'
import { KeyringImportedBase } from '../../base/keyrings/KeyringImportedBase'
import type { PreparedAccount } from '../../base/types'
import { scope } from '../../evm/core/scope'

/** Serves accounts that are there already. */
export class KeyringImported extends KeyringImportedBase {
  override readonly coreApi = scope.imported

  override async prepareAccounts(): Promise<PreparedAccount[]> {
    throw new NotImplemented()
  }
}
