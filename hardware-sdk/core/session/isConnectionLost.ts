import { HardwareErrorCode } from '@shared/errors/HardwareErrorCode'
import { HardwareError } from '../definitions/HardwareError'

const lostCodes: readonly HardwareErrorCode[] = [
  HardwareErrorCode.BleDeviceDisconnected,
  HardwareErrorCode.BleTimeoutError,
]

/** Whether the device may have restarted, or gone, before it answered. */
export const isConnectionLost = (error: unknown): boolean =>
  error instanceof HardwareError && lostCodes.includes(error.errorCode)
