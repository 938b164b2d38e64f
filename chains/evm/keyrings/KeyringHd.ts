/*
 * Binds the HD wallet base keyring to the EVM `hd` core.
 */
import { scope } from '@chains/evm/core/scope'
import { KeyringHdBase } from '../../base/keyrings/KeyringHdBase'

export class KeyringHd extends KeyringHdBase {
  override readonly coreApi = scope.hd
}
