/*
 * Records the steps of an app update in the local log: check, download, signature download,
 * verification, install and restart. Steps come mostly as start and end pairs, where the start
 * takes what the step works on and most ends take a success flag with an optional error. The
 * methods keep no state and enforce no order, so the caller must call them as the steps happen.
 */
import type { EUpdateFileType, EUpdateStrategy } from '@shared/enums/appUpdate'
import { BaseScene, LogToLocal } from '../base'

/**
 * Takes the message out of the error because an Error's message is not enumerable and would be
 * lost in JSON. A success gives { success: true, error: undefined }.
 */
const outcome = (success: boolean, error?: Error) => ({ success, error: error?.message })

/** The road of an app update. ASC is the package's signature file. */
export class AppUpdateScene extends BaseScene {
  @LogToLocal() startCheckForUpdates(fileType: EUpdateFileType, updateStrategy: EUpdateStrategy) {
    return { fileType, updateStrategy }
  }

  @LogToLocal() fetchConfig(value: unknown) {
    return value
  }

  /**
   * Decides nothing despite the question in its name: it records the value the caller hands in.
   */
  @LogToLocal() isNeedSyncAppUpdateInfo(value: unknown) {
    return value
  }

  @LogToLocal() startDownload(value: unknown) {
    return value
  }

  /**
   * Unlike the other download end, endDownloadASC, this one takes a free value rather than a
   * success flag and an error.
   */
  @LogToLocal() endDownload(value: unknown) {
    return value
  }

  @LogToLocal() startVerifyPackage(value: unknown) {
    return value
  }

  @LogToLocal() endVerifyPackage(success: boolean, error?: Error) {
    return outcome(success, error)
  }

  @LogToLocal() startVerifyASC(value: unknown) {
    return value
  }

  @LogToLocal() endVerifyASC(success: boolean, error?: Error) {
    return outcome(success, error)
  }

  @LogToLocal() startDownloadASC(value: unknown) {
    return value
  }

  @LogToLocal() endDownloadASC(success: boolean, error?: Error) {
    return outcome(success, error)
  }

  @LogToLocal() startInstallPackage(value: unknown) {
    return value
  }

  @LogToLocal() endInstallPackage(success: boolean, error?: Error) {
    return outcome(success, error)
  }

  @LogToLocal() restartRNApp() {
    return {}
  }

  @LogToLocal() startManualInstallPackage(value: unknown) {
    return value
  }

  @LogToLocal() endManualInstallPackage(success: boolean, error?: Error) {
    return outcome(success, error)
  }

  @LogToLocal() startCheckForUpdatesOnly() {
    return {}
  }

  @LogToLocal() endCheckForUpdates(value: unknown) {
    return value
  }

  /**
   * Passes no verdict. Both build numbers are recorded side by side, so the reader of the log
   * compares them.
   */
  @LogToLocal() isInstallFailed(previousBuildNumber: string, currentBuildNumber: string) {
    return { previousBuildNumber, currentBuildNumber }
  }
}
