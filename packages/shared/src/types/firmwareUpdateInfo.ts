import type { EFirmwareType } from '@shared/enums/firmwareType'
import type { DeviceFeatures } from './deviceFeatures'
import type { Changelog, ReleaseInfo } from './firmwareRelease'

/** Whether one of a device's firmwares has an update. Versions have dots. */
export type FirmwareUpdateInfo = {
  connectId?: string
  hasUpgrade: boolean
  /** The device does nothing else before. */
  hasUpgradeForce: boolean
  /** Empty when it isn't known. */
  fromVersion: string
  fromFirmwareType?: EFirmwareType
  toVersion: string
  toFirmwareType?: EFirmwareType
  releasePayload: ReleaseInfo & { features?: DeviceFeatures }
  changelog?: Changelog
  firmwareType: 'firmware' | 'ble' | 'bootloader'
}

/** What was found out about devices, by connect id. */
export type FirmwareUpdatesDetectStatus = Partial<
  Record<
    string,
    {
      /** In milliseconds. */
      lastDetectAt?: number
      updateInfo?: { firmware?: FirmwareUpdateInfo; ble?: FirmwareUpdateInfo }
    }
  >
>
