/*
 * Runs Bitcoin's test networks on the code of the main one. Apart from hardware, the keyrings are
 * those of Bitcoin itself, and external accounts share the one for watched accounts.
 */
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import type { KeyringMap } from '../base/VaultBase'
import { KeyringHd } from '../btc/keyrings/KeyringHd'
import { KeyringImported } from '../btc/keyrings/KeyringImported'
import { KeyringQr } from '../btc/keyrings/KeyringQr'
import { KeyringWatching } from '../btc/keyrings/KeyringWatching'
import { Vault as VaultBtc } from '../btc/Vault'
import { KeyringHardware } from './keyrings/KeyringHardware'

/** Bitcoin's test networks. */
export class Vault extends VaultBtc {
  override readonly keyringMap: KeyringMap = {
    hd: KeyringHd,
    qr: KeyringQr,
    hw: KeyringHardware,
    imported: KeyringImported,
    watching: KeyringWatching,
    external: KeyringWatching,
  }

  /**
   * Any network other than sbtc counts as Testnet, so a further test network needs a case of its
   * own here.
   */
  override getBlockbookCoinName(): string {
    return this.networkId === presetNetworksMap.sbtc.id ? 'Signet' : 'Testnet'
  }
}
