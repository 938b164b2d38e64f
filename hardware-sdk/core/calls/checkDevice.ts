import { HardwareErrorCode } from '@shared/errors/HardwareErrorCode'
import { UI_REQUEST, type DeviceMode } from '../definitions/events'
import { HardwareError } from '../definitions/HardwareError'
import { getFirmwareType } from '../facts/deviceFacts'
import type { Features } from '../facts/Features'
import type { BaseMethod } from '../methods/frame/BaseMethod'
import { preCheckDeviceSupport } from '../methods/frame/preCheckDeviceSupport'
import { getBleFirmwareReleaseInfo, getFirmwareStatus } from '../releases/firmwareReleases'
import type { Releases } from '../releases/readReleaseConfig'

type Modes = Pick<BaseMethod, 'allowDeviceMode' | 'requireDeviceMode'>

/** The mode in which the device is, or isn't, and which the method doesn't allow. */
export function findUnexpectedMode(
  { bootloader_mode, initialized, no_backup }: Features,
  { allowDeviceMode, requireDeviceMode }: Modes,
): DeviceMode | undefined {
  const isUnexpected = (mode: DeviceMode, isIn: boolean | undefined) =>
    Boolean(isIn) && !allowDeviceMode.includes(mode)
  if (isUnexpected(UI_REQUEST.BOOTLOADER, bootloader_mode)) return UI_REQUEST.BOOTLOADER
  if (isUnexpected(UI_REQUEST.NOT_INITIALIZE, !bootloader_mode && !initialized))
    return UI_REQUEST.NOT_INITIALIZE
  if (isUnexpected(UI_REQUEST.SEEDLESS, no_backup)) return UI_REQUEST.SEEDLESS
  const isMissing = requireDeviceMode.includes(UI_REQUEST.BOOTLOADER) && !bootloader_mode
  return isMissing ? UI_REQUEST.NOT_IN_BOOTLOADER : undefined
}

/** Of its firmware or its Bluetooth firmware, a newer release is required. */
const mustBeUpdated = (features: Features, releases: Releases): boolean =>
  getFirmwareStatus({ releases, features, firmwareType: getFirmwareType(features) }) === 'required' ||
  getBleFirmwareReleaseInfo({ releases, features }).status === 'required'

/** Refuses a device on which the method can't run, or that isn't the call's own. */
export function checkDevice(features: Features, method: BaseMethod, releases: Releases): void {
  const mode = findUnexpectedMode(features, method)
  if (mode) {
    const { NotAllowInBootloaderMode, DeviceUnexpectedMode } = HardwareErrorCode
    const code = mode === UI_REQUEST.BOOTLOADER ? NotAllowInBootloaderMode : DeviceUnexpectedMode
    throw new HardwareError(code, mode)
  }
  // Also the same device after a reset: another phrase would sign.
  if (method.checkDeviceId && method.deviceId && method.deviceId !== features.device_id) {
    throw new HardwareError(HardwareErrorCode.DeviceCheckDeviceIdError)
  }
  if (!method.skipForceUpdateCheck && mustBeUpdated(features, releases)) {
    throw new HardwareError(HardwareErrorCode.NewFirmwareForceUpdate)
  }
  preCheckDeviceSupport({ features }, method)
}
