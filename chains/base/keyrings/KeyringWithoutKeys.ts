import { EVaultKeyringTypes } from './EVaultKeyringTypes'
import { KeyringBase } from './KeyringBase'

/** For a kind of wallet that the chain knows, but that holds no keys of it. */
export class KeyringWithoutKeys extends KeyringBase {
  override readonly keyringType = EVaultKeyringTypes.watching
}
