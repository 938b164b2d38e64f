/*
 * Gives the shared keyring for imported keys this chain's core API.
 */
import { KeyringImportedBase } from '../../base/keyrings/KeyringImportedBase'
import { scope } from '../core/scope'

export class KeyringImported extends KeyringImportedBase {
  override readonly coreApi = scope.imported
}
