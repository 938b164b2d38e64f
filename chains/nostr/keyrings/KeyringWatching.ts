/*
 * Watched accounts can't be prepared here: the promise is rejected with NotImplemented, and the
 * rest comes from the base.
 */
import { NotImplemented } from '@shared/errors'
import { KeyringWatchingBase } from '../../base/keyrings/KeyringWatchingBase'
import type { PreparedAccount } from '../../base/types'

export class KeyringWatching extends KeyringWatchingBase {
  override async prepareAccounts(): Promise<PreparedAccount[]> {
    throw new NotImplemented()
  }
}
