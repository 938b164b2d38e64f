/*
 * Turns a device's raw features into the description that callers get, with its name, mode and
 * versions worked out. It asks nothing of the device, so the result is only as fresh as the
 * features passed in.
 */
import type { EDeviceType } from '@shared/enums/deviceType'
import {
  getDeviceBLEFirmwareVersion,
  getDeviceBleName,
  getDeviceFirmwareVersion,
  getDeviceLabel,
  getDeviceType,
  getDeviceUUID,
} from '../facts/deviceFacts'
import type { Features } from '../facts/Features'
import type { VersionNumbers } from '../facts/versions'

export type DeviceMessage = {
  connectId: string
  /** The serial number. */
  uuid: string
  deviceType: EDeviceType
  /** Another one after each reset. */
  deviceId: string | null
  bleName: string
  name: string
  label: string
  mode: 'bootloader' | 'notInitialized' | 'backupMode' | 'normal'
  /**
   * Handed on as they are, so whatever callers mustn't see, such as a session id, has to be taken
   * out before.
   */
  features: Features
  firmwareVersion: VersionNumbers
  bleFirmwareVersion: VersionNumbers
}

/**
 * The order decides: a device in its bootloader is told as such whatever else it says, and one
 * that leaves initialized out counts as not initialized.
 */
function getMode({ bootloader_mode, initialized, no_backup }: Features): DeviceMessage['mode'] {
  if (bootloader_mode) return 'bootloader'
  if (!initialized) return 'notInitialized'
  return no_backup ? 'backupMode' : 'normal'
}

/** The device as the SDK's user is told of it. */
export function describeDevice({
  connectId,
  features,
}: {
  connectId: string
  features: Features
}): DeviceMessage {
  const deviceType = getDeviceType(features)
  const bleName = getDeviceBleName(features)
  // An empty Bluetooth name or label is passed over for the name, down to one like 'Kelvra ULVO'.
  return {
    connectId,
    uuid: getDeviceUUID(features),
    deviceType,
    deviceId: features.device_id ?? null,
    bleName,
    name: bleName || features.label || `Kelvra ${deviceType.toUpperCase()}`,
    label: getDeviceLabel(features) ?? 'Kelvra',
    mode: getMode(features),
    features,
    firmwareVersion: getDeviceFirmwareVersion(features),
    bleFirmwareVersion: getDeviceBLEFirmwareVersion(features),
  }
}
