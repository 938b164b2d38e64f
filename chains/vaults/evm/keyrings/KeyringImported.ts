/*
 * Ties the shared imported-key keyring to the EVM scope's core.
 */
import { scope } from '@chains/core/evm/scope'
import { KeyringImportedBase } from '../../base/keyrings/KeyringImportedBase'

export class KeyringImported extends KeyringImportedBase {
  override readonly coreApi = scope.imported
}
