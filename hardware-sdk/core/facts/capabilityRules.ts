import { EDeviceType } from '@shared/enums/deviceType'
import { DeviceModelToTypes, DeviceTypeToModels, type ModelGroup } from '../definitions/modelGroups'
import { getDeviceFirmwareVersion, getDeviceType } from './deviceFacts'
import type { Features } from './Features'
import { isAtLeast } from './versions'

type VersionRange = { min: string }
/** The lowest firmware by model or group of models. Who isn't in it has no minimum. */
export type VersionRanges = Partial<Record<EDeviceType | ModelGroup, VersionRange>>

/** A model's own range holds before those of its groups. */
export function getMethodVersionRange(
  features: Features | undefined,
  getVersionRange: () => VersionRanges,
): VersionRange | undefined {
  const type = getDeviceType(features)
  const ranges = getVersionRange()
  return [type, ...DeviceTypeToModels[type]].map((key) => ranges[key]).find(Boolean)
}

/** For what a method can do on newer firmware only. Who isn't in the ranges can't. */
export function supportsFrom(features: Features | undefined, ranges: VersionRanges): boolean {
  const range = getMethodVersionRange(features, () => ranges)
  return range !== undefined && isAtLeast(getDeviceFirmwareVersion(features).join('.'), range.min)
}

/** Extended keys, as the accounts of Bitcoin and its relatives need them. */
export const nodesFrom: VersionRanges = {
  [EDeviceType.Ulvo]: { min: '4.14.0' },
  [EDeviceType.Havra]: { min: '4.11.0' },
  model_tarnel1s: { min: '3.12.0' },
  model_zelk: { min: '3.10.0' },
}

export function supportBatchPublicKey(
  features: Features | undefined,
  { includeNode = false }: { includeNode?: boolean } = {},
): boolean {
  if (!features) return false
  if (includeNode) return supportsFrom(features, nodesFrom)
  const version = getDeviceFirmwareVersion(features).join('.')
  const isNewer = DeviceModelToTypes.model_havra.includes(getDeviceType(features))
  return isAtLeast(version, isNewer ? '3.1.0' : '2.6.0')
}

type Support = { support: boolean; require?: string }

function describeSupport(features: Features | undefined, require: string): Support {
  if (!features) return { support: false }
  const isNewEnough = isAtLeast(getDeviceFirmwareVersion(features).join('.'), require)
  return isNewEnough ? { support: true } : { support: false, require }
}

/** A PIN typed in the app travels as places on a keypad whose digits only the device shows. */
export const supportInputPinOnSoftware = (features: Features | undefined): Support =>
  describeSupport(features, '2.1.0')

export const supportModifyHomescreen = (features: Features | undefined): Support =>
  describeSupport(features, '2.1.9')
