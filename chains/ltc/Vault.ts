/*
 * Runs Litecoin on the Bitcoin vault, changing just the hardware keyring and the coin's name.
 */
import type { KeyringMap } from '../base/VaultBase'
import { btcKeyringMap } from '../btc/keyrings/btcKeyringMap'
import { Vault as VaultBtc } from '../btc/Vault'
import { KeyringHardware } from './keyrings/KeyringHardware'

export class Vault extends VaultBtc {
  /**
   * The spread comes first, so that hw replaces Bitcoin's entry.
   */
  override readonly keyringMap: KeyringMap = { ...btcKeyringMap, hw: KeyringHardware }

  override getBlockbookCoinName(): string {
    return 'Litecoin'
  }
}
