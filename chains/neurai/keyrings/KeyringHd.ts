/*
 * Reuses Bitcoin's HD keyring with the core API of Neurai's scope.
 */
import { KeyringHd as KeyringHdBtc } from '../../btc/keyrings/KeyringHd'
import { scope } from '../core/scope'

export class KeyringHd extends KeyringHdBtc {
  override readonly coreApi = scope.hd
}
