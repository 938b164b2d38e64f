import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { platform } from '@platform/index'
import type { EFirmwareType } from '@shared/enums/firmwareType'
import { DeviceNotFound, NetworkError } from '@shared/errors'
import type { FirmwareReleaseResult } from '@shared/types/firmwareUpdateInfo'

type ReleaseCheck =
  | { result: FirmwareReleaseResult; error?: undefined }
  | { result?: undefined; error: unknown }

/** Asks the device what it has, and its maker what there is. */
export async function checkReleases({
  connectId,
  firmwareType,
}: {
  connectId?: string
  /** To change to that one. */
  firmwareType?: EFirmwareType
}): Promise<ReleaseCheck> {
  try {
    // What was heard before may be outdated.
    if (!platform.reachability.isOnline()) throw new NetworkError()
    const { serviceFirmwareUpdate } = backgroundApiProxy
    const result =
      connectId && (await serviceFirmwareUpdate.checkAllFirmwareRelease({ connectId, firmwareType }))
    if (!result) throw new DeviceNotFound()
    return { result }
  } catch (error) {
    return { error }
  }
}
