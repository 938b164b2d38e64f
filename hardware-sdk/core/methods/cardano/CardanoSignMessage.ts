/*
 * Has the device sign a message with the key at a Cardano path and returns signature and key. The
 * base class supplies payload and address_n. One request is sent, and both fields must be in the
 * reply.
 */
import { EDeviceType } from '@shared/enums/deviceType'
import { CardanoDerivationType } from '../../../protocol/numbers'
import type { VersionRanges } from '../../facts/capabilityRules'
import { SignMethod } from '../frame/SignMethod'
import type { ParamRule } from '../frame/validateParams'
import { validateResult } from '../frame/validateResult'

const ranges: VersionRanges = { model_havra: { min: '4.10.0' } }
/**
 * Applies on top of the method's own range, and only to calls that give an addressType.
 */
const addressTypeRanges: VersionRanges = { [EDeviceType.Ulvo]: { min: '4.9.3' } }

type Message = {
  path: string
  /** Hex. */
  message: string
  derivationType?: number
  networkId: number
  addressType?: number
}

/** Gives the signature and its key as sites know them. */
export class CardanoSignMessage extends SignMethod<Message, { signature: string; key: string }> {
  override deriveCardano = true
  protected override readonly rules: readonly ParamRule[] = [
    { name: 'path', type: 'string' },
    { name: 'message', type: 'string', required: true },
    { name: 'derivationType', type: 'number' },
    { name: 'networkId', type: 'number', required: true },
    { name: 'addressType', type: 'number' },
  ]
  override getVersionRange = () => ranges

  async run() {
    const { message: text, derivationType, networkId, addressType } = this.payload
    // Compares with undefined, so an address type of 0 counts as given. It has to precede the
    // call, or firmware below the limit would still be asked.
    this.checkFeatureVersionLimit(addressType !== undefined, () => addressTypeRanges)
    const { message } = await this.typedCall('CardanoSignMessage', 'CardanoMessageSignature', {
      address_n: this.address_n,
      message: text,
      derivation_type: derivationType ?? CardanoDerivationType.ICARUS,
      network_id: networkId,
      address_type: addressType,
    })
    validateResult(message, ['signature', 'key'])
    return message
  }
}
