/*
 * Picks the name under which a device's firmware releases are filed, and tells which firmware type
 * such a name stands for. The table of fields is the one source: the type of the names, the list
 * of them and the lookup are derived from it. The choice of a field starts from the kind of
 * update, then the model, and for one model goes on to the target version and the installed one.
 */
import { EDeviceType } from '@shared/enums/deviceType'
import { EFirmwareType } from '@shared/enums/firmwareType'
import { DeviceModelToTypes } from '../definitions/modelGroups'
import { getDeviceFirmwareVersion, getDeviceType } from './deviceFacts'
import type { Features } from './Features'
import { compareVersions } from './versions'

const typesByField = {
  firmware: EFirmwareType.Universal,
  'firmware-v2': EFirmwareType.Universal,
  'firmware-v7': EFirmwareType.Universal,
  'firmware-btc': EFirmwareType.BitcoinOnly,
  'firmware-btc-v7': EFirmwareType.BitcoinOnly,
} as const

/** Where a model's firmware releases are filed. */
type FirmwareField = keyof typeof typesByField
export type UpdateType = 'firmware' | 'ble'

/**
 * Own keys alone count, so an inherited name such as "toString" is refused, which the "in"
 * operator would let through.
 */
const isFirmwareField = (field: string): field is FirmwareField => Object.hasOwn(typesByField, field)

export const firmwareFieldList: readonly FirmwareField[] = Object.keys(typesByField).filter(isFirmwareField)

export const getFirmwareTypeFromField = (field: FirmwareField): EFirmwareType => typesByField[field]

export const getLatestFirmwareField = (
  firmwareType: EFirmwareType = EFirmwareType.Universal,
): FirmwareField => (firmwareType === EFirmwareType.BitcoinOnly ? 'firmware-btc-v7' : 'firmware-v7')

/** The releases that a device is updated from. */
export function getFirmwareUpdateField({
  features,
  updateType,
  targetVersion,
  firmwareType,
}: {
  features: Features | undefined
  updateType: UpdateType
  targetVersion?: string
  firmwareType?: EFirmwareType
}): FirmwareField | 'ble' {
  // Comes first, so a Bluetooth update needs neither features nor a model.
  if (updateType === 'ble') return 'ble'
  const type = getDeviceType(features)
  const latest = getLatestFirmwareField(firmwareType)
  if (DeviceModelToTypes.model_zelk.includes(type) || type === EDeviceType.Ulvo) return latest
  if (type !== EDeviceType.Havra) return 'firmware'
  // Without a target, -1 stands for "below 4.0.0", and the installed version decides further down.
  const beyond4 = targetVersion ? compareVersions(targetVersion, '4.0.0') : -1
  // A target of 4.0.0 exactly has a field of its own; 4.0.1 gives a difference of 1 and takes the
  // latest field.
  if (beyond4 >= 0) return beyond4 === 0 ? 'firmware-v2' : latest
  // An installed 3.3.9 is still served from "firmware", while 3.4.0 compares as 0 and gets the
  // latest field.
  const isOld = compareVersions(getDeviceFirmwareVersion(features).join('.'), '3.4.0') < 0
  return isOld ? 'firmware' : latest
}
