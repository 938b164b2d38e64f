/*
 * Translates a failure that a device reported into an error that says what the caller can do about
 * it. The text of the error decides: an unknown message leads to the version check, a refused path
 * to a parameter error. The result is returned, not thrown, and undefined leaves the error to the
 * caller.
 */
import { HardwareErrorCode } from '@shared/errors/HardwareErrorCode'
import { createDeviceNotSupportMethodError } from '../../definitions/ERRORS'
import { HardwareError } from '../../definitions/HardwareError'
import { getFirmwareType } from '../../facts/deviceFacts'
import type { Features } from '../../facts/Features'
import type { BaseMethod } from './BaseMethod'
import { findNeedOfUpgrade } from './preCheckDeviceSupport'

/** What a device's own words mean for the method: it doesn't know the message, or refuses the path. */
export function handleSkippableHardwareError(
  error: unknown,
  { features }: { features: Features | undefined },
  method: Pick<BaseMethod, 'name' | 'getVersionRange'>,
): HardwareError | undefined {
  if (!(error instanceof Error)) return undefined
  // A HardwareError with any other code than RuntimeError has its precise reason already and isn't
  // translated again.
  if (error instanceof HardwareError && error.errorCode !== HardwareErrorCode.RuntimeError) return undefined
  if (/Failure_(Unexpected|Unknown)Message/.test(error.message)) {
    const { name } = method
    const needOfUpgrade = findNeedOfUpgrade({
      features,
      name,
      getVersionRange: () => method.getVersionRange(),
    })
    // Where no upgrade would help, because the firmware is new enough or no range is known, the
    // method counts as not supported.
    return needOfUpgrade ?? createDeviceNotSupportMethodError(name, getFirmwareType(features))
  }
  if (/forbidden key path|invalid path/i.test(error.message)) {
    return new HardwareError(HardwareErrorCode.CallMethodInvalidParameter, 'Forbidden key path')
  }
  return undefined
}
