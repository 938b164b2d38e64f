import type { EFirmwareUpdateSteps } from '@shared/enums/firmwareUpdateSteps'
import type { PlainError } from '@shared/errors/PlainError'
import type { FirmwareReleaseResult, FirmwareUpdateInfo } from './firmwareUpdateInfo'

/** What is installed now. Empty where one call installs everything. */
export type InstallingTarget = {
  totalPhase?: FirmwareReleaseResult['totalPhase']
  /** Empty when the device couldn't be reached for another try. */
  currentPhase?: FirmwareUpdateInfo['firmwareType'] | ''
  updateInfo?: FirmwareUpdateInfo | FirmwareReleaseResult['updateInfos']
}

export type FirmwareUpdateStepInfo =
  | { step: EFirmwareUpdateSteps.showCheckList; payload?: undefined }
  /** In milliseconds. */
  | { step: EFirmwareUpdateSteps.updateStart; payload: { startAtTime: number } }
  | { step: EFirmwareUpdateSteps.installing; payload: { installingTarget: InstallingTarget } }

/** A part of the update that failed, and waits until the user wants it again. */
export type FirmwareUpdateRetry = { id: string; error: PlainError }

/** What the device itself reports after an update; empty where it told nothing. */
export type FirmwareUpdateResultVerify = {
  finalFirmwareVersion: string
  finalBleVersion: string
  finalBootloaderVersion: string
}
