/*
 * Reads what a device says of itself, its open wallet and its abilities. Some methods answer from
 * the features already held, others ask the device anew. Those that skip the check for forced
 * updates still work when the device must be updated first.
 */
import { HardwareErrorCode } from '@shared/errors/HardwareErrorCode'
import type { MessageOf } from '../../../protocol/messageTable'
import { HardwareError } from '../../definitions/HardwareError'
import { supportInputPinOnSoftware, supportModifyHomescreen } from '../../facts/capabilityRules'
import type { Features } from '../../facts/Features'
import { isValidVersion, repairVersion } from '../../facts/versions'
import { anyMode, ManagementMethod } from './ManagementMethod'

export class GetFeatures extends ManagementMethod<object, Features> {
  override skipForceUpdateCheck = true
  override allowDeviceMode = anyMode

  async run() {
    const { features } = this.device
    // Features are missing until the device has been initialized.
    if (!features) throw new HardwareError(HardwareErrorCode.DeviceInitializeFailed)
    // Only callers that ask for it get an error here. Others receive the features of a device in
    // its bootloader like those of any other.
    if (this.payload.detectBootloaderDevice && features.bootloader_mode) {
      throw new HardwareError(HardwareErrorCode.DeviceDetectInBootloaderMode)
    }
    return features
  }
}

/** Also which build of each firmware the device runs. */
export class GetKelvraFeatures extends ManagementMethod<object, MessageOf<'KelvraFeatures'>> {
  override skipForceUpdateCheck = true
  override allowDeviceMode = anyMode

  async run() {
    const { message } = await this.typedCall('KelvraGetFeatures', 'KelvraFeatures')
    const version = message.kelvra_firmware_version
    // A version that can't be read as one is repaired in a copy, and the reply itself isn't
    // changed. A missing version stays missing.
    return version === undefined || isValidVersion(version)
      ? message
      : { ...message, kelvra_firmware_version: repairVersion(version) }
  }
}

/** Names the hidden wallet that is open, for which the user may be asked. */
export class GetPassphraseState extends ManagementMethod<object, string | undefined> {
  async run() {
    const device = this.context.getDevice()
    const { passphraseState } = await device.getPassphraseState()
    // The state is asked for first, and the features are read after that. Without passphrase
    // protection there is no hidden wallet to name, so the state is dropped.
    return device.features?.passphrase_protection === true ? passphraseState : undefined
  }
}

export class DeviceUnlock extends ManagementMethod<object, Features> {
  run = () => this.context.getDevice().unlockDevice()
}

export class DeviceSupportFeatures extends ManagementMethod {
  override skipForceUpdateCheck = true

  async run() {
    const { features } = this.device
    if (!features) throw new HardwareError(HardwareErrorCode.RuntimeError, 'Device not initialized')
    return {
      inputPinOnSoftware: supportInputPinOnSoftware(features),
      modifyHomescreen: supportModifyHomescreen(features),
      device: this.context.getDevice().toMessageObject(),
    }
  }
}

/** In milliseconds. */
export class TestInitializeDeviceDuration extends ManagementMethod<object, number> {
  override skipForceUpdateCheck = true
  override allowDeviceMode = anyMode

  async run() {
    // This clock never runs backwards, so a change of the system time can't spoil the result. The
    // span covers the whole exchange, transport included.
    const startedAt = performance.now()
    await this.typedCall('Initialize', 'Features')
    return performance.now() - startedAt
  }
}
