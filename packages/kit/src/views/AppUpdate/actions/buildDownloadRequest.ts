import type { AppUpdateDownload, AppUpdateInfo } from '@background/states/atoms'
import { EUpdateFileType } from '@shared/enums/appUpdate'

type DownloadSource = {
  fileType: EUpdateFileType
  record: AppUpdateInfo
  /** What an earlier download left. */
  event?: AppUpdateDownload
  headers: Record<string, string>
}

/** What is fetched. New scripts have their digest and signature with them, a package has them in a file of its own. */
export function buildDownloadRequest({
  fileType,
  record,
  event,
  headers,
}: DownloadSource): AppUpdateDownload {
  const { latestVersion, jsBundleVersion: bundleVersion, jsBundle, downloadUrl, fileSize = 0 } = record
  const isBundle = fileType === EUpdateFileType.jsBundle
  return {
    ...event,
    latestVersion,
    bundleVersion,
    downloadUrl: isBundle ? jsBundle?.downloadUrl : downloadUrl,
    fileSize: isBundle ? jsBundle?.fileSize : fileSize,
    signature: isBundle ? jsBundle?.signature : '',
    sha256: isBundle ? jsBundle?.sha256 : '',
    headers,
  }
}
