import { refuseAddress } from '../base/addresses/refuseAddress'
import type { AddressValidation } from '../base/types'
import type { KeyringMap } from '../base/VaultBase'
import { btcKeyringMap } from '../btc/keyrings/btcKeyringMap'
import { Vault as VaultBtc } from '../btc/Vault'
import { KeyringHardware } from './keyrings/KeyringHardware'

export class Vault extends VaultBtc {
  override readonly keyringMap: KeyringMap = { ...btcKeyringMap, hw: KeyringHardware }

  override getBlockbookCoinName(): string {
    return 'Bcash'
  }

  /** In their old form, addresses can't be told from Bitcoin's, where the coins would be lost. */
  override async validateAddress(text: string): Promise<AddressValidation> {
    const address = await super.validateAddress(text)
    return address.isValid && /^[13]/.test(text) ? refuseAddress('network') : address
  }

  /** Providers still name the old form. */
  override async normalizeAddress(text: string): Promise<string> {
    return (await super.validateAddress(text)).normalizedAddress || text
  }
}
