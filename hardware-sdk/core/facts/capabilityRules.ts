import { EDeviceType } from '@shared/enums/deviceType'
import { DeviceModelToTypes, DeviceTypeToModels, type ModelGroup } from '../definitions/modelGroups'
import { getDeviceFirmwareVersion, getDeviceType } from './deviceFacts'
import type { Features } from './Features'
import { isAtLeast } from './versions'

export type VersionRange = { min: string }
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

const nodesFrom: VersionRanges = {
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
  const version = getDeviceFirmwareVersion(features).join('.')
  if (includeNode) {
    const range = getMethodVersionRange(features, () => nodesFrom)
    return range !== undefined && isAtLeast(version, range.min)
  }
  const isNewer = DeviceModelToTypes.model_havra.includes(getDeviceType(features))
  return isAtLeast(version, isNewer ? '3.1.0' : '2.6.0')
}

/** A PIN typed in the app travels as places on a keypad whose digits only the device shows. */
export function supportInputPinOnSoftware(features: Features | undefined): {
  support: boolean
  require?: string
} {
  if (!features) return { support: false }
  const require = '2.1.0'
  const isNewEnough = isAtLeast(getDeviceFirmwareVersion(features).join('.'), require)
  return isNewEnough ? { support: true } : { support: false, require }
}
