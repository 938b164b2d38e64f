/*
 * Sui's vault does the work here; only the dialect, the software core's scope and the hardware
 * keyring are Benfen's own.
 */
import { createKeyringMap } from '../base/keyrings/createKeyringMap'
import { Vault as VaultSui } from '../sui/Vault'
import { bfcDialect } from './bfcDialect'
import { scope } from './core/scope'
import { KeyringHardware } from './keyrings/KeyringHardware'

/** Works with Benfen, a chain of Sui's family. */
export class Vault extends VaultSui {
  override readonly dialect = bfcDialect
  override readonly keyringMap = createKeyringMap({ scope, hw: KeyringHardware })
}
