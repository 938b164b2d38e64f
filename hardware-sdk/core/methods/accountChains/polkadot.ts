/*
 * Asks a device for Polkadot addresses and for signatures of raw transactions. Both calls name the
 * network, since the device itself decides which ones it knows. The address class supplies only
 * the question for one item and leaves the bundle to AddressMethod, while the signing class adds
 * the network and prefix to the request of its base.
 */
import { AddressMethod } from '../frame/AddressMethod'
import type { Asked, PathItem } from '../frame/BundleMethod'
import { RawTxMethod, rawTxRule } from '../frame/RawTxMethod'
import type { ParamRule } from '../frame/validateParams'
import { validateResult } from '../frame/validateResult'
import { serializedPath } from '../helpers/paths'

// Which networks a device knows, it says itself.
const networkRule: ParamRule = { name: 'network', required: true }

/** The prefix is a number of the network, by which its addresses differ from the others'. */
type Item = PathItem & { prefix?: string; network?: string }
type Told = { address?: string; pub: string; publicKey: string }

export class PolkadotGetAddress extends AddressMethod<Item, Told> {
  protected override readonly itemRules = [{ name: 'prefix', required: true }, networkRule]
  override allowDeviceMode = []

  protected async ask({ address_n, show_display, prefix, network }: Asked<Item>) {
    const question = { address_n, show_display, prefix, network }
    const { message } = await this.typedCall('PolkadotGetAddress', 'PolkadotAddress', question)
    // A reply without a key gives an empty string, so pub and publicKey are strings in each
    // answer. A missing address stays undefined.
    const { address, public_key: publicKey = '' } = message
    return { address, pub: publicKey, publicKey }
  }
}

export class PolkadotSignTransaction extends RawTxMethod<
  { path: string; signature: string },
  { network: string; prefix?: string }
> {
  protected override readonly rules = [networkRule, rawTxRule]
  override allowDeviceMode = []

  async run() {
    const { network, prefix } = this.payload
    // The prefix may be left out here, though an address can't be asked for without one.
    const question = { ...this.request, network, prefix }
    const { message } = await this.typedCall('PolkadotSignTx', 'PolkadotSignedTx', question)
    validateResult(message, ['signature'])
    return { path: serializedPath(this.address_n), signature: message.signature }
  }
}
