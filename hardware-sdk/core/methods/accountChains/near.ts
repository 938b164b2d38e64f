/*
 * Asks the device for Near addresses and transaction signatures, leaving the flow to the frame
 * classes, which get the chain's name and the lowest version from here.
 */
import type { VersionRanges } from '../../facts/capabilityRules'
import { PathAddressMethod } from '../frame/PathAddressMethod'
import { RawTxMethod } from '../frame/RawTxMethod'

const ranges: VersionRanges = { model_zelk: { min: '2.5.0' } }

export class NearGetAddress extends PathAddressMethod {
  protected readonly chain = 'Near'
  override getVersionRange = () => ranges
}

export class NearSignTransaction extends RawTxMethod<{ signature: string }> {
  override getVersionRange = () => ranges
  run = () => this.sign('Near')
}
