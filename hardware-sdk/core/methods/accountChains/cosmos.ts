/*
 * Asks the device for Cosmos addresses, public keys and transaction signatures. Addresses and keys
 * can be asked for in lists, whose items may carry a prefix or a curve of their own, while signing
 * leaves the exchange to the inherited sign and adds the path to its result. One version table
 * serves the three classes.
 */
import type { MessageOf } from '../../../protocol/messageTable'
import type { VersionRanges } from '../../facts/capabilityRules'
import { AddressMethod } from '../frame/AddressMethod'
import type { Asked, PathItem } from '../frame/BundleMethod'
import { PublicKeyMethod } from '../frame/PublicKeyMethod'
import { RawTxMethod } from '../frame/RawTxMethod'
import type { ParamRule } from '../frame/validateParams'
import { serializedPath } from '../helpers/paths'

const ranges: VersionRanges = { model_zelk: { min: '2.10.0' }, model_havra: { min: '4.0.0' } }

/** The prefix of the network's addresses. */
type Item = PathItem & { hrp?: string }

export class CosmosGetAddress extends AddressMethod<Item, MessageOf<'CosmosAddress'>> {
  protected override readonly itemRules: readonly ParamRule[] = [{ name: 'hrp', type: 'string' }]
  override allowDeviceMode = []
  override getVersionRange = () => ranges

  protected async ask({ address_n, show_display, hrp }: Asked<Item>) {
    const question = { address_n, hrp, show_display }
    const { message } = await this.typedCall('CosmosGetAddress', 'CosmosAddress', question)
    // Passes on the address alone; whatever else the message holds is dropped.
    return { address: message.address }
  }
}

const curve = 'secp256k1'

export class CosmosGetPublicKey extends PublicKeyMethod<PathItem & { curve?: string }> {
  protected override readonly itemRules: readonly ParamRule[] = [{ name: 'curve', type: 'string' }]
  protected readonly curve = curve
  protected readonly coinType = 118
  override getVersionRange = () => ranges

  /**
   * The check reads this.params, so it follows super.init(). An item without a curve counts as
   * secp256k1 and passes, while a single item with 'ed25519' makes the whole list fail.
   */
  override init(): void {
    super.init()
    if (this.params.some((item) => (item.curve ?? curve) !== curve)) {
      throw new Error('Curve name is not supported')
    }
  }
}

export class CosmosSignTransaction extends RawTxMethod<{ path: string; signature: string }> {
  override allowDeviceMode = []
  override getVersionRange = () => ranges

  async run() {
    const { signature } = await this.sign('Cosmos')
    // The path is written anew from the parsed address_n, so the caller gets it in the helper's
    // form.
    return { path: serializedPath(this.address_n), signature }
  }
}
