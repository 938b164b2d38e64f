/*
 * Asks a device for Alephium addresses and for signatures of transactions and messages. The
 * classes share one range of firmware and leave paths, bundles and the call itself to the base
 * classes, adding the fields that this chain has beyond them. Answers are reshaped for an address,
 * while a signed message is passed on once its signature is there.
 */
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { VersionRanges } from '../../facts/capabilityRules'
import { AddressMethod } from '../frame/AddressMethod'
import type { Asked, PathItem } from '../frame/BundleMethod'
import { HexMessageMethod } from '../frame/HexMessageMethod'
import { RawTxMethod } from '../frame/RawTxMethod'
import type { ParamRule } from '../frame/validateParams'
import { validateResult } from '../frame/validateResult'
import { serializedPath } from '../helpers/paths'

const ranges: VersionRanges = { model_havra: { min: '4.10.0' } }

/** The network has four groups of addresses. Null leaves the choice to the device. */
type Item = PathItem & { includePublicKey?: boolean; group?: number | null }
/**
 * The public key is told under two names with the same value, so callers may read either.
 */
type Told = { address?: string; publicKey?: string; pub?: string; derivedPath?: string }

export class AlephiumGetAddress extends AddressMethod<Item, Told> {
  protected override readonly itemRules: readonly ParamRule[] = [
    { name: 'includePublicKey', type: 'boolean' },
    { name: 'group', type: 'number' },
  ]
  override getVersionRange = () => ranges

  /**
   * Leaving the group out means group 0, not the device's choice: the default replaces undefined
   * but not null, and null is then turned into undefined for the message.
   */
  protected async ask({ address_n, show_display, includePublicKey = false, group = 0 }: Asked<Item>) {
    const { message } = await this.typedCall('AlephiumGetAddress', 'AlephiumAddress', {
      address_n,
      show_display,
      include_public_key: includePublicKey,
      target_group: group ?? undefined,
    })
    const { address, public_key: pub, derived_path } = message
    // Both names of the key are absent, not undefined, unless it was asked for. The path comes
    // from the device's answer, since the device may have settled on another than the one asked
    // for.
    return {
      address,
      ...(includePublicKey && { publicKey: pub, pub }),
      derivedPath: derived_path && serializedPath(derived_path),
    }
  }
}

export class AlephiumSignTransaction extends RawTxMethod<{ signature: string }> {
  override getVersionRange = () => ranges
  run = () => this.sign('Alephium')
}

export class AlephiumSignMessage extends HexMessageMethod<{ signature: string }, { messageType?: string }> {
  /**
   * Replaces the inherited list instead of adding to it, so messageHex has to be named here again.
   */
  protected override readonly rules: readonly ParamRule[] = [
    { name: 'messageHex', type: 'hexString', required: true },
    { name: 'messageType', type: 'string' },
  ]
  override getVersionRange = () => ranges

  async run() {
    // The type travels as hex like the message itself, so the caller's plain text is converted,
    // and "alephium" stands in when none is given.
    const message_type = bytesHelpers.textToHex(this.payload.messageType ?? 'alephium')
    const question = { ...this.request, message_type }
    const { message } = await this.typedCall('AlephiumSignMessage', 'AlephiumMessageSignature', question)
    validateResult(message, ['signature'])
    return message
  }
}
