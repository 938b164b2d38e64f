import type { AccountAddressDetail } from '@shared/types/accountAddressDetail'
import type { AddressValidation, BuildAccountAddressDetailParams } from '../base/types'
import { VaultBase } from '../base/VaultBase'
import type { KeyringMap } from '../base/VaultBase'
import { checkIsPublicKeyText } from './core/keyTexts'
import { KeyringHardware } from './keyrings/KeyringHardware'
import { KeyringHd } from './keyrings/KeyringHd'
import { KeyringImported } from './keyrings/KeyringImported'
import { KeyringWatching } from './keyrings/KeyringWatching'

/** Keeps Nostr keys as accounts. There is no chain behind them, and nothing to pay. */
export class Vault extends VaultBase {
  override readonly keyringMap: KeyringMap = {
    hd: KeyringHd,
    qr: undefined,
    hw: KeyringHardware,
    imported: KeyringImported,
    watching: KeyringWatching,
    external: undefined,
  }

  override async validateAddress(text: string): Promise<AddressValidation> {
    const isValid = checkIsPublicKeyText(text)
    const address = isValid ? text : ''
    return { isValid, normalizedAddress: address, displayAddress: address }
  }

  override async buildAccountAddressDetail({
    networkId,
    account: { address },
  }: BuildAccountAddressDetailParams): Promise<AccountAddressDetail> {
    const detail = await this.validateAddress(address)
    return { ...detail, networkId, address, baseAddress: address, allowEmptyAddress: false }
  }
}
