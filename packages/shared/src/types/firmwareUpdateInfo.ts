import type { EDeviceType } from '@shared/enums/deviceType'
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

/** What a look at the maker's releases says about one device. */
export type FirmwareReleaseResult = {
  updateInfos: Record<FirmwareUpdateInfo['firmwareType'], FirmwareUpdateInfo>
  deviceType: EDeviceType
  features: DeviceFeatures
  isBootloaderMode: boolean
  /** Under which the device is updated, and under which it is stored. */
  updatingConnectId: string
  originalConnectId: string
  /** What there is to install, in this order. */
  totalPhase: FirmwareUpdateInfo['firmwareType'][]
  /** A bootloader that is as new as its release doesn't count, though it can be installed again. */
  hasUpgrade: boolean
}
