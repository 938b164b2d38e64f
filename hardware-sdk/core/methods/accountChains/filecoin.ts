/*
 * Asks the device for Filecoin addresses and transaction signatures, on the main or the test
 * network. Both classes take the same optional flag and send it as testnet, one for each item of a
 * list, the other beside the raw transaction. A missing flag stays undefined, so the choice is
 * then left to the device.
 */
import type { MessageOf } from '../../../protocol/messageTable'
import type { VersionRanges } from '../../facts/capabilityRules'
import { AddressMethod } from '../frame/AddressMethod'
import type { Asked, PathItem } from '../frame/BundleMethod'
import { RawTxMethod, rawTxRule } from '../frame/RawTxMethod'
import type { ParamRule } from '../frame/validateParams'
import { validateResult } from '../frame/validateResult'
import { serializedPath } from '../helpers/paths'

const ranges: VersionRanges = { model_zelk: { min: '2.10.0' }, model_havra: { min: '3.5.0' } }
/**
 * Shared by both classes, so that a flag which isn't a boolean is treated alike for addresses and
 * transactions.
 */
const testnetRule: ParamRule = { name: 'isTestnet', type: 'boolean' }

type Item = PathItem & { isTestnet?: boolean }

export class FilecoinGetAddress extends AddressMethod<Item, MessageOf<'FilecoinAddress'>> {
  protected override readonly itemRules = [testnetRule]
  override getVersionRange = () => ranges

  protected async ask({ address_n, show_display, isTestnet: testnet }: Asked<Item>) {
    const question = { address_n, show_display, testnet }
    return (await this.typedCall('FilecoinGetAddress', 'FilecoinAddress', question)).message
  }
}

export class FilecoinSignTransaction extends RawTxMethod<
  { path: string; signature: string },
  { isTestnet?: boolean }
> {
  override allowDeviceMode = []
  protected override readonly rules = [rawTxRule, testnetRule]
  override getVersionRange = () => ranges

  async run() {
    // Adds the network to the request that the frame has prepared, which is why the call is made
    // here and not through the inherited sign.
    const question = { ...this.request, testnet: this.payload.isTestnet }
    const { message } = await this.typedCall('FilecoinSignTx', 'FilecoinSignedTx', question)
    validateResult(message, ['signature'])
    return { path: serializedPath(this.address_n), signature: message.signature }
  }
}
