/*
 * Reuses Bitcoin's keyring for imported keys with the core API of Neurai's scope.
 */
import { KeyringImported as KeyringImportedBtc } from '../../btc/keyrings/KeyringImported'
import { scope } from '../core/scope'

export class KeyringImported extends KeyringImportedBtc {
  override readonly coreApi = scope.imported
}
