/*
 * Compares a device's firmware with the lowest version that a method needs. `findNeedOfUpgrade`
 * builds the error without throwing it, so that it also serves to explain a failure afterwards;
 * `checkVersion` throws it and, if strict, refuses a model without a range too.
 * `preCheckDeviceSupport` runs that check with a method's own settings.
 */
import {
  createDeviceNotSupportMethodError,
  createNeedUpgradeFirmwareHardwareError,
} from '../../definitions/ERRORS'
import { getMethodVersionRange, type VersionRanges } from '../../facts/capabilityRules'
import { getDeviceFirmwareVersion, getFirmwareType } from '../../facts/deviceFacts'
import type { Features } from '../../facts/Features'
import { compareVersions, isValidVersion } from '../../facts/versions'

type Support = { features: Features | undefined; name: string; getVersionRange: () => VersionRanges }

/** The error of a device that is too old for a method; nothing for one that isn't. */
export function findNeedOfUpgrade({ features, name, getVersionRange }: Support) {
  const range = getMethodVersionRange(features, getVersionRange)
  const currentVersion = getDeviceFirmwareVersion(features).join('.')
  // No range, or a minimum that isn't a valid version, asks for nothing. With a minimum of 4.2.0,
  // firmware 4.2.0 passes and 4.1.9 gets the error.
  if (!range || !isValidVersion(range.min) || compareVersions(currentVersion, range.min) >= 0)
    return undefined
  return createNeedUpgradeFirmwareHardwareError({
    currentVersion,
    requireVersion: range.min,
    methodName: name,
    firmwareType: getFirmwareType(features),
  })
}

export function checkVersion({ isStrict, ...support }: Support & { isStrict: boolean }): void {
  const needOfUpgrade = findNeedOfUpgrade(support)
  if (needOfUpgrade) throw needOfUpgrade
  const { features, name, getVersionRange } = support
  // Without a range there was nothing to compare above, so a missing range has to be caught
  // separately.
  if (isStrict && !getMethodVersionRange(features, getVersionRange)) {
    throw createDeviceNotSupportMethodError(name, getFirmwareType(features))
  }
}

type CheckedMethod = { name: string; strictCheckDeviceSupport: boolean; getVersionRange: () => VersionRanges }

/** Refuses a device whose firmware doesn't know the method. */
export const preCheckDeviceSupport = (
  { features }: { features: Features | undefined },
  method: CheckedMethod,
): void =>
  checkVersion({
    features,
    name: method.name,
    // Called on the method itself, so that an override can still use `this`.
    getVersionRange: () => method.getVersionRange(),
    isStrict: method.strictCheckDeviceSupport,
  })
