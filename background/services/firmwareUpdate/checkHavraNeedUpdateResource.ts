/*
 * Decides from the model and the firmware versions whether an update has to go through the
 * desktop, and hands back the range it judged by when it does.
 */
import { compareVersions, isAtLeast, isValidVersion } from '@hardware-sdk/core/facts/versions'
import { EDeviceType } from '@shared/enums/deviceType'
import type { FirmwareReleaseResult } from '@shared/types/firmwareUpdateInfo'

/** An older Havra gets too many pictures with some releases: they only fit through the desktop's cable. */
export function checkHavraNeedUpdateResource({
  releaseResult: { deviceType, updateInfos },
}: {
  releaseResult: Pick<FirmwareReleaseResult, 'deviceType'> & {
    updateInfos: Pick<FirmwareReleaseResult['updateInfos'], 'firmware'>
  }
}):
  | { error: null; needUpdate: false }
  | { error: 'USE_DESKTOP'; needUpdate: true; minVersion: string; limitVersion: string } {
  const { fromVersion, toVersion, releasePayload } = updateInfos.firmware
  const [minVersion, limitVersion] = releasePayload.release?.fullResourceRange ?? ['3.5.0', '3.5.0']
  // An invalid start or range means no need, ruled out before the two are compared. With the
  // fallback range, 3.4.0 to 3.5.0 needs the desktop, while 3.5.0 to 3.6.0 doesn't.
  const isNeeded =
    deviceType === EDeviceType.Havra &&
    [fromVersion, minVersion, limitVersion].every(isValidVersion) &&
    compareVersions(fromVersion, minVersion) < 0 &&
    isAtLeast(toVersion, limitVersion)
  return isNeeded
    ? { error: 'USE_DESKTOP', needUpdate: true, minVersion, limitVersion }
    : { error: null, needUpdate: false }
}
