import type { KeyringMap } from '../base/VaultBase'
import { Vault as VaultSui } from '../sui/Vault'
import { bfcDialect } from './bfcDialect'
import { KeyringExternal } from './keyrings/KeyringExternal'
import { KeyringHardware } from './keyrings/KeyringHardware'
import { KeyringHd } from './keyrings/KeyringHd'
import { KeyringImported } from './keyrings/KeyringImported'
import { KeyringWatching } from './keyrings/KeyringWatching'

/** Works with Benfen, a chain of Sui's family. */
export class Vault extends VaultSui {
  override readonly dialect = bfcDialect
  override readonly keyringMap: KeyringMap = {
    hd: KeyringHd,
    qr: undefined,
    hw: KeyringHardware,
    imported: KeyringImported,
    watching: KeyringWatching,
    external: KeyringExternal,
  }
}
