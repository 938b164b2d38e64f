import { EAppUpdateStatus } from '@shared/enums/appUpdate'
import { gtVersion } from './gtVersion'

/** True while the record still speaks of an update that already runs. */
export function isFirstLaunchAfterUpdated({
  status,
  latestVersion,
  jsBundleVersion,
}: {
  status: EAppUpdateStatus
  latestVersion?: string
  jsBundleVersion?: string
}): boolean {
  return status !== EAppUpdateStatus.done && !gtVersion(latestVersion, jsBundleVersion)
}
