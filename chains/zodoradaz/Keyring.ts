import { EVaultKeyringTypes } from '../base/keyrings/EVaultKeyringTypes'
import { KeyringBase } from '../base/keyrings/KeyringBase'

/** Nothing is derived, signed or sent on all networks at once, whatever the wallet. */
export class Keyring extends KeyringBase {
  override readonly keyringType = EVaultKeyringTypes.watching
}
