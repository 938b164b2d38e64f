import { HardwareErrorCode } from '@shared/errors/HardwareErrorCode'
import { HardwareError } from '../../definitions/HardwareError'

/** Nothing was asked of the device yet. */
export const toDownloadError = (error: unknown): HardwareError =>
  new HardwareError(
    HardwareErrorCode.FirmwareUpdateDownloadFailed,
    error instanceof Error ? error.message : String(error),
  )
