import { EAppUpdateStatus, EUpdateStrategy } from '@shared/enums/appUpdate'
import { EAtomNames } from '../EAtomNames'
import { globalAtom } from '../globalAtom'

/** What an update is downloaded by, with what the download gave. */
export type AppUpdateDownload = {
  latestVersion?: string
  bundleVersion?: string
  downloadUrl?: string
  fileSize?: number
  signature?: string
  sha256?: string
  headers?: Record<string, string>
  downloadedFile?: string
}

export type AppUpdateInfo = {
  latestVersion?: string
  downloadUrl?: string
  fileSize?: number
  jsBundleVersion?: string
  jsBundle?: { downloadUrl: string; signature: string; fileSize: number; sha256: string }
  summary?: string
  updateStrategy: EUpdateStrategy
  status: EAppUpdateStatus
  /** Milliseconds of the last answer from the server; 0 when there was none. */
  updateAt: number
  /** The version that ran when the offer was first seen. */
  previousAppVersion?: string
  downloadedEvent?: AppUpdateDownload
  /** A message id, or the text of the last failure. */
  errorText?: string
}

export const { target: appUpdatePersistAtom, use: useAppUpdatePersistAtom } = globalAtom<AppUpdateInfo>({
  name: EAtomNames.appUpdatePersistAtom,
  initialValue: {
    latestVersion: '0.0.0',
    updateAt: 0,
    status: EAppUpdateStatus.done,
    updateStrategy: EUpdateStrategy.manual,
  },
  persist: true,
})
