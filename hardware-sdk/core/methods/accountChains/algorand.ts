/*
 * Asks a device for Algorand addresses and signed transactions, with the base classes doing the
 * calls. Both share one range of firmware.
 */
import type { VersionRanges } from '../../facts/capabilityRules'
import { PathAddressMethod } from '../frame/PathAddressMethod'
import { RawTxMethod } from '../frame/RawTxMethod'
import { serializedPath } from '../helpers/paths'

const ranges: VersionRanges = { model_zelk: { min: '2.6.0' } }

export class AlgoGetAddress extends PathAddressMethod {
  protected readonly chain = 'Algorand'
  override allowDeviceMode = []
  override getVersionRange = () => ranges
}

export class AlgoSignTransaction extends RawTxMethod<{ path: string; signature: string }> {
  override allowDeviceMode = []
  override getVersionRange = () => ranges

  async run() {
    const { signature } = await this.sign('Algorand')
    // The path is written out from its numbers, so the caller gets text even after passing a list.
    return { path: serializedPath(this.address_n), signature }
  }
}
