/*
 * Connects the shared HD keyring to the XRP signing scope.
 */
import { KeyringHdBase } from '../../base/keyrings/KeyringHdBase'
import { scope } from '../core/scope'

export class KeyringHd extends KeyringHdBase {
  override readonly coreApi = scope.hd
}
