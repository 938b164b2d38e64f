import type { VersionRanges } from '../../facts/capabilityRules'
import { AddressMethod } from '../frame/AddressMethod'
import type { Asked, PathItem } from '../frame/BundleMethod'
import { SignMethod } from '../frame/SignMethod'
import type { ParamRule } from '../frame/validateParams'

const ranges: VersionRanges = { model_zelk: { min: '2.5.0' } }

export class NearGetAddress extends AddressMethod<PathItem, { address?: string }> {
  override getVersionRange = () => ranges

  protected async ask({ address_n, show_display }: Asked<PathItem>) {
    const { message } = await this.typedCall('NearGetAddress', 'NearAddress', { address_n, show_display })
    return { address: message.address }
  }
}

export class NearSignTransaction extends SignMethod<{ path: string; rawTx: string }, { signature?: string }> {
  protected override readonly rules: readonly ParamRule[] = [
    { name: 'rawTx', type: 'hexString', required: true },
  ]
  override getVersionRange = () => ranges

  async run() {
    const { address_n, payload } = this
    const { message } = await this.typedCall('NearSignTx', 'NearSignedTx', {
      address_n,
      raw_tx: payload.rawTx,
    })
    return message
  }
}
