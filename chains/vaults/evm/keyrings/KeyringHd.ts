/*
 * Ties the shared HD keyring to the EVM scope's core.
 */
import { scope } from '@chains/core/evm/scope'
import { KeyringHdBase } from '../../base/keyrings/KeyringHdBase'

export class KeyringHd extends KeyringHdBase {
  override readonly coreApi = scope.hd
}
