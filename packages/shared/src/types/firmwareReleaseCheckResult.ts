/** What a release check found for one part of a device. */
export type FirmwareUpdateInfo = {
  connectId?: string
  firmwareType: 'firmware' | 'ble' | 'bootloader'
  hasUpgrade: boolean
  hasUpgradeForce: boolean
  fromVersion: string
  toVersion: string
  fromFirmwareType?: string
  toFirmwareType?: string
  /** Markdown by locale. */
  changelog?: Record<string, string>
  releasePayload: unknown
}

export type FirmwareReleaseCheckResult = {
  updateInfos: {
    firmware?: FirmwareUpdateInfo
    ble?: FirmwareUpdateInfo
    bootloader?: FirmwareUpdateInfo
  }
  deviceType: string
  hasUpgrade: boolean
  /** Under this id the device is reached while it is being updated. */
  updatingConnectId?: string
  originalConnectId?: string
  totalPhase: string[]
  features: unknown
  isBootloaderMode: boolean
}
