/*
 * Builds a sample result of a firmware check that found updates for three parts of one device:
 * firmware, ble and bootloader. The same connectId is used wherever the device is named.
 */
import { EDeviceType } from '@shared/enums/deviceType'
import type { FirmwareReleaseResult, FirmwareUpdateInfo } from '@shared/types/firmwareUpdateInfo'

/** No device has it. */
const connectId = 'SAMPLE-DEVICE'

/**
 * hasUpgrade is set, not worked out from the versions, so a pair passed in the wrong order would
 * still count as an upgrade.
 */
const describe = (
  firmwareType: FirmwareUpdateInfo['firmwareType'],
  fromVersion: string,
  toVersion: string,
): FirmwareUpdateInfo => ({
  connectId,
  hasUpgrade: true,
  hasUpgradeForce: false,
  fromVersion,
  toVersion,
  releasePayload: { status: 'outdated', changelog: [], release: undefined, bootloaderMode: false },
  changelog: { 'en-US': '- A sample of what is new' },
  firmwareType,
})

export const FIRMWARE_UPDATE_UPDATE_INFO_SAMPLE: FirmwareReleaseResult = {
  updateInfos: {
    firmware: describe('firmware', '4.9.0', '4.10.0'),
    ble: describe('ble', '2.3.2', '2.3.4'),
    bootloader: describe('bootloader', '2.8.1', '2.8.2'),
  },
  deviceType: EDeviceType.Tarnel,
  features: { device_id: connectId, label: 'Sample' },
  isBootloaderMode: false,
  updatingConnectId: connectId,
  originalConnectId: connectId,
  totalPhase: ['bootloader', 'firmware', 'ble'],
  hasUpgrade: true,
}
