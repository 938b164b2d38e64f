/*
 * Binds the imported key base keyring to the EVM `imported` core.
 */
import { scope } from '@chains/evm/core/scope'
import { KeyringImportedBase } from '../../base/keyrings/KeyringImportedBase'

export class KeyringImported extends KeyringImportedBase {
  override readonly coreApi = scope.imported
}
