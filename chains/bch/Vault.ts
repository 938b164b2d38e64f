import type { KeyringMap } from '../base/VaultBase'
import { KeyringQr } from '../btc/keyrings/KeyringQr'
import { KeyringWatching } from '../btc/keyrings/KeyringWatching'
import { Vault as VaultBtc } from '../btc/Vault'
import { KeyringHardware } from './keyrings/KeyringHardware'
import { KeyringHd } from './keyrings/KeyringHd'
import { KeyringImported } from './keyrings/KeyringImported'

export class Vault extends VaultBtc {
  override readonly keyringMap: KeyringMap = {
    hd: KeyringHd,
    qr: KeyringQr,
    hw: KeyringHardware,
    imported: KeyringImported,
    watching: KeyringWatching,
    external: KeyringWatching,
  }

  override getBlockbookCoinName(): string {
    return 'Bcash'
  }
}
