import { EAppUpdateStatus } from '@shared/enums/appUpdate'
import { gtVersion } from '@shared/helpers/gtVersion'
import { platformEnv } from '@shared/platformEnv/platformEnv'
import type { UpdateOffer } from '@shared/types/updateOffer'
import type { AppUpdateInfo } from '@background/states/atoms'

/** An update that is under way keeps its step, and one that failed waits for the user to try again. */
export function mergeUpdateOffer({
  record,
  offer: { version, ...fields },
}: {
  record: AppUpdateInfo
  offer: UpdateOffer
}): AppUpdateInfo {
  const isNews = record.status === EAppUpdateStatus.done && gtVersion(version, fields.jsBundleVersion)
  return {
    ...record,
    ...fields,
    jsBundleVersion: fields.jsBundleVersion || undefined,
    jsBundle: fields.jsBundle || undefined,
    summary: fields.summary || '',
    latestVersion: version || record.latestVersion,
    updateAt: Date.now(),
    status: isNews ? EAppUpdateStatus.notify : record.status,
    previousAppVersion: isNews ? platformEnv.version : record.previousAppVersion,
  }
}
