import { EVaultKeyringTypes } from '../../base/keyrings/EVaultKeyringTypes'
import { KeyringBase } from '../../base/keyrings/KeyringBase'

/** Offers nothing: only hardware wallets hold keys of this chain. */
export class KeyringImported extends KeyringBase {
  override readonly keyringType = EVaultKeyringTypes.imported
}
