/*
 * Asks the device for Neo addresses and transaction signatures. The two classes share a version
 * table and the strict check for device support. An address may come without its key, but a
 * signature may not, since signing returns both.
 */
import { EDeviceType } from '@shared/enums/deviceType'
import type { VersionRanges } from '../../facts/capabilityRules'
import { AddressMethod } from '../frame/AddressMethod'
import type { Asked, PathItem } from '../frame/BundleMethod'
import { RawTxMethod, rawTxRule } from '../frame/RawTxMethod'
import type { ParamRule } from '../frame/validateParams'
import { validateResult } from '../frame/validateResult'

const ranges: VersionRanges = { model_tarnel1s: { min: '3.11.0' }, [EDeviceType.Ulvo]: { min: '4.12.0' } }

export class NeoGetAddress extends AddressMethod<PathItem, { address?: string; pub: string }> {
  override strictCheckDeviceSupport = true
  override getVersionRange = () => ranges

  protected async ask({ address_n, show_display }: Asked<PathItem>) {
    const question = { address_n, show_display }
    const { message } = await this.typedCall('NeoGetAddress', 'NeoAddress', question)
    // A missing key gets a default and is no error. The address is passed on even if undefined,
    // and the frame then refuses the item.
    return { address: message.address, pub: message.public_key ?? '' }
  }
}

/** The number tells networks apart. Messages are transactions of none: theirs is 0. */
export class NeoSignTransaction extends RawTxMethod<
  { signature: string; publicKey: string },
  { magicNumber: number }
> {
  protected override readonly rules: readonly ParamRule[] = [
    rawTxRule,
    { name: 'magicNumber', type: 'number', required: true },
  ]
  override strictCheckDeviceSupport = true
  override getVersionRange = () => ranges

  async run() {
    // Adds the network's number to the request that the frame has prepared. The number is
    // required, and 0 goes on as 0, so it isn't mistaken for a missing one.
    const question = { ...this.request, network_magic: this.payload.magicNumber }
    const { message } = await this.typedCall('NeoSignTx', 'NeoSignedTx', question)
    validateResult(message, ['signature', 'public_key'])
    return { signature: message.signature, publicKey: message.public_key }
  }
}
