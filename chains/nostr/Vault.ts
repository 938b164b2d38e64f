/*
 * Wires Nostr accounts into the wallet: which keyrings serve them, and which texts count as an
 * address. An address here is a public key as npub text.
 */
import { acceptAddress } from '../base/addresses/acceptAddress'
import { refuseAddress } from '../base/addresses/refuseAddress'
import { createKeyringMap } from '../base/keyrings/createKeyringMap'
import type { AddressValidation } from '../base/types'
import { VaultWithoutPayments } from '../base/VaultWithoutPayments'
import { checkIsPublicKeyText } from './core/keyTexts'
import { scope } from './core/scope'
import { KeyringHardware } from './keyrings/KeyringHardware'
import { KeyringImported } from './keyrings/KeyringImported'
import { KeyringWatching } from './keyrings/KeyringWatching'

/** Keeps Nostr keys as accounts. There is no chain behind them, and nothing to pay. */
export class Vault extends VaultWithoutPayments {
  override readonly keyringMap = createKeyringMap({
    scope,
    hw: KeyringHardware,
    imported: KeyringImported,
    watching: KeyringWatching,
    external: undefined,
  })

  override async validateAddress(text: string): Promise<AddressValidation> {
    // The check decodes the text, so a broken checksum, another prefix such as nsec, or a length
    // other than 32 bytes is refused.
    return checkIsPublicKeyText(text) ? acceptAddress(text) : refuseAddress()
  }
}
