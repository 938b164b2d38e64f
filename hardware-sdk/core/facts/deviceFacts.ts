/*
 * Reads the model, the names, the kind of firmware and the versions out of what a device tells.
 * Devices fill in different fields, so the functions try the more telling ones first and fall back
 * on others. Where features may be missing, the result is a neutral one, such as Unknown or 0.0.0,
 * and not an error. The plain version numbers need care: `bootloader_mode` decides whether they
 * belong to the firmware or to the bootloader.
 */
import { EDeviceType } from '@shared/enums/deviceType'
import { EFirmwareType } from '@shared/enums/firmwareType'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { Enum_Capability } from '../../protocol/numbers'
import type { Features } from './Features'
import { isValidVersion, repairVersion, toVersionNumbers, type VersionNumbers } from './versions'

const typesByCode: Partial<Record<string, EDeviceType>> = {
  TARNEL: EDeviceType.Tarnel,
  TARNEL1S: EDeviceType.Tarnel1s,
  ZELK: EDeviceType.Zelk,
  HAVRA: EDeviceType.Havra,
  ULVO: EDeviceType.Ulvo,
  AUMER: EDeviceType.TarnelAumer,
}

/**
 * The keys are two lower-case letters, because `getDeviceType` cuts and lowers the serial number
 * that way: 'TA0123' becomes 'ta' and gives TarnelAumer.
 */
const typesBySerialPrefix: Partial<Record<string, EDeviceType>> = {
  dv: EDeviceType.Tarnel,
  tn: EDeviceType.Tarnel,
  ta: EDeviceType.TarnelAumer,
  zk: EDeviceType.Zelk,
  hv: EDeviceType.Havra,
  uv: EDeviceType.Ulvo,
}

/** The serial number; empty when there is none. */
export const getDeviceUUID = (features: Features): string =>
  features.kelvra_serial_no || features.serial_no || ''

export const getDeviceBleName = (features: Features | undefined): string => features?.kelvra_ble_name ?? ''

export function getDeviceType(features: Features | undefined): EDeviceType {
  if (!isPlainObject(features)) return EDeviceType.Unknown
  const byCode = typesByCode[features.kelvra_device_type ?? '']
  if (byCode) return byCode
  // With a `kelvra_serial_no` but no known code the model stays unknown. Prefixes are thus read
  // from the plain `serial_no` alone.
  if (features.kelvra_serial_no) return EDeviceType.Unknown
  const serial = getDeviceUUID(features)
  // Without a serial number, just one case is still recognized: model '1' in its bootloader.
  if (!serial) {
    return features.bootloader_mode === true && features.model === '1'
      ? EDeviceType.Tarnel
      : EDeviceType.Unknown
  }
  return typesBySerialPrefix[serial.slice(0, 2).toLowerCase()] ?? EDeviceType.Unknown
}

/**
 * Coarser than `getDeviceType`, and case matters: 'Tarnel 1S' gives Tarnel, and a name that starts
 * with none of these gives Unknown.
 */
export function getDeviceTypeByBleName(name: string | undefined): EDeviceType {
  if (!name) return EDeviceType.Unknown
  if (['DravoKey', 'Q', 'Tarnel'].some((start) => name.startsWith(start))) return EDeviceType.Tarnel
  if (name.startsWith('H')) return EDeviceType.Havra
  return name.startsWith('Ulvo') ? EDeviceType.Ulvo : EDeviceType.Unknown
}

export function getDeviceLabel(features: Features | undefined): string | null {
  if (!features) return null
  // An empty label counts as none, so the Bluetooth name is next and the model's name comes last.
  const named = features.label || getDeviceBleName(features)
  if (named) return named
  const type = getDeviceType(features)
  if (type === EDeviceType.TarnelAumer) return 'Kelvra Tarnel 1S'
  return `Kelvra ${type.charAt(0).toUpperCase()}${type.slice(1)}`
}

/**
 * A device that tells no capabilities gets false, the same as one that lacks this one.
 */
export const existCapability = (features: Features | undefined, capability: Enum_Capability): boolean =>
  features?.capabilities?.includes(capability) ?? false

export function getFirmwareType(features: Features | undefined): EFirmwareType {
  if (!features) return EFirmwareType.Universal
  // An empty or missing list of capabilities proves nothing, hence the check of its length. A list
  // that has entries but lacks the Bitcoin-like one means firmware for Bitcoin only.
  const isBitcoinOnly =
    features.fw_vendor === 'Kelvra Bitcoin-only' ||
    (Boolean(features.capabilities?.length) &&
      !existCapability(features, Enum_Capability.Capability_Bitcoin_like))
  return isBitcoinOnly ? EFirmwareType.BitcoinOnly : EFirmwareType.Universal
}

export const getDeviceFirmwareVersion = (features: Features | undefined): VersionNumbers => {
  // The first valid text wins, so a malformed `kelvra_firmware_version` gives way to
  // `kelvra_version`. A version found here holds in the bootloader, too.
  const told = [features?.kelvra_firmware_version, features?.kelvra_version].find(isValidVersion)
  if (told) return toVersionNumbers(told)
  // In its bootloader a device tells that one's version there.
  if (!features || features.bootloader_mode) return [0, 0, 0]
  // Parts that are missing count as 0: major 2 and minor 4 alone give 2.4.0.
  return [features.major_version ?? 0, features.minor_version ?? 0, features.patch_version ?? 0]
}

export const getDeviceBLEFirmwareVersion = (features: Features | undefined): VersionNumbers =>
  toVersionNumbers(features?.kelvra_ble_version ?? features?.ble_ver)

export function getDeviceBootloaderVersion(features: Features | undefined): VersionNumbers {
  if (!features) return [0, 0, 0]
  if (isValidVersion(features.kelvra_boot_version)) return toVersionNumbers(features.kelvra_boot_version)
  if (features.bootloader_version) return toVersionNumbers(features.bootloader_version)
  // The reverse of the firmware's version: outside the bootloader the plain numbers are the
  // firmware's, so they mustn't be taken for this one.
  if (!features.bootloader_mode) return [0, 0, 0]
  return [features.major_version ?? 0, features.minor_version ?? 0, features.patch_version ?? 0]
}

/**
 * A missing version stays missing, so that the fallbacks in `getDeviceFirmwareVersion` still
 * apply; a valid one is left as it is.
 */
const repairIfTold = (version: string | undefined) =>
  version === undefined || isValidVersion(version) ? version : repairVersion(version)

/**
 * Returns a copy with both texts repaired where needed; the features passed in aren't changed.
 */
export const fixFeaturesFirmwareVersion = (features: Features): Features => ({
  ...features,
  kelvra_firmware_version: repairIfTold(features.kelvra_firmware_version),
  kelvra_version: repairIfTold(features.kelvra_version),
})
