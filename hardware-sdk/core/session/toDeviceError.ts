import { HardwareErrorCode } from '@shared/errors/HardwareErrorCode'
import type { enumerations } from '../../protocol/enumerations'
import type { MessageOf } from '../../protocol/messageTable'
import { HardwareError } from '../definitions/HardwareError'

type FailureCode = keyof typeof enumerations.FailureType

const codes: Partial<Record<FailureCode, HardwareErrorCode>> = {
  Failure_ActionCancelled: HardwareErrorCode.ActionCancelled,
  Failure_PinCancelled: HardwareErrorCode.PinCancelled,
  Failure_PinExpected: HardwareErrorCode.PinCancelled,
  Failure_PinInvalid: HardwareErrorCode.PinInvalid,
  Failure_NotInitialized: HardwareErrorCode.DeviceUnexpectedMode,
  Failure_UnexpectedPassphrase: HardwareErrorCode.UnexpectPassphrase,
  Failure_BlindSignDisabled: HardwareErrorCode.BlindSignDisabled,
  Failure_DataOverload: HardwareErrorCode.DataOverload,
}

/**
 * The error of a device that answered "Failure". Its text begins with the device's own code, by which it is read. Only
 * that code reaches the user: whoever answers as a device could ask for the recovery phrase in the app's name.
 */
export function toDeviceError({
  code = 'Failure_FirmwareError',
  message,
}: MessageOf<'Failure'>): HardwareError {
  const text = message ? `${code}: ${message}` : code
  const error = new HardwareError(codes[code] ?? HardwareErrorCode.RuntimeError, text)
  return Object.assign(error, { toldText: code })
}
