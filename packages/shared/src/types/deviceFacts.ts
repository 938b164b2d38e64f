import type { EKelvraDeviceMode } from '@shared/enums/deviceMode'
import type { EDeviceType } from '@shared/enums/deviceType'
import type { EFirmwareType } from '@shared/enums/firmwareType'

/** What screens show of a hardware device, by what it says about itself. Texts are empty where it doesn't tell. */
export type DeviceFacts = {
  deviceType: EDeviceType
  deviceMode: EKelvraDeviceMode
  serialNumber: string
  /** As its owner named it, or else its model. */
  label: string
  modelName: string
  firmwareType: EFirmwareType
  firmwareVersion: string
  bleVersion: string
  bootloaderVersion: string
}
