/*
 * Gets Tron addresses and has a device sign transactions and messages. The first two only name the
 * chain to their base classes. Signing a message is narrower: init turns away old message types
 * before a device is asked, and run then holds the device to newer firmware than the other methods
 * need.
 */
import { EDeviceType } from '@shared/enums/deviceType'
import { createDeviceNotSupportMethodError } from '../../definitions/ERRORS'
import type { VersionRanges } from '../../facts/capabilityRules'
import { getFirmwareType } from '../../facts/deviceFacts'
import { HexMessageMethod } from '../frame/HexMessageMethod'
import { PathAddressMethod } from '../frame/PathAddressMethod'
import { RawTxMethod } from '../frame/RawTxMethod'
import { validateParams } from '../frame/validateParams'
import { validateResult } from '../frame/validateResult'

const ranges: VersionRanges = { model_zelk: { min: '2.5.0' } }

export class TronGetAddress extends PathAddressMethod {
  protected readonly chain = 'Tron'
  override getVersionRange = () => ranges
}

export class TronSignTransaction extends RawTxMethod<{ signature: string }> {
  override getVersionRange = () => ranges
  run = () => this.sign('Tron')
}

const newerMessages: VersionRanges = {
  [EDeviceType.Ulvo]: { min: '4.16.0' },
  [EDeviceType.Havra]: { min: '4.12.0' },
  [EDeviceType.Tarnel1s]: { min: '3.13.0' },
}

export class TronSignMessage extends HexMessageMethod<{ signature: string }, { messageType: string }> {
  override getVersionRange = () => ranges

  /** No device signs hashes of texts that it can't show. */
  override init(): void {
    super.init()
    // The default makes a missing type equal to null, and both are refused just like 'V1'. 'V2'
    // goes on.
    const { messageType = null } = this.payload
    if (messageType === null || messageType === 'V1') {
      throw createDeviceNotSupportMethodError('TronSignMessage', getFirmwareType(undefined))
    }
    // A value that isn't a string, such as the number 2, gets past the comparison above and is
    // left to this rule.
    validateParams(this.payload, [{ name: 'messageType', type: 'string' }])
  }

  async run() {
    // This comes before the call, so that the firmware is judged by newerMessages before the
    // message is sent. getVersionRange gives only the general ranges.
    this.checkFeatureVersionLimit(true, () => newerMessages, { strictCheckDeviceSupport: true })
    const { message } = await this.typedCall('TronSignMessage', 'TronMessageSignature', {
      ...this.request,
      message_type: 'V2',
    })
    validateResult(message, ['signature'])
    return message
  }
}
