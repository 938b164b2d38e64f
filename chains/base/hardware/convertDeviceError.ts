import { UnknownHardwareError } from '@shared/errors'
import type { KelvraHardwareError } from '@shared/errors'
import type { HardwareErrorPayload } from '@shared/errors/HardwareErrorPayload'
import { captureSpecialError } from './captureSpecialError'
import { hardwareErrorsByCode } from './hardwareErrorsByCode'

export type ConvertDeviceOptions = {
  /** A device that can't be found opens no dialog. */
  silentMode?: boolean
}

/** The error of a failed call to a device, for the caller to throw. What the device told stays in its payload. */
export function convertDeviceError(
  payload: HardwareErrorPayload,
  { silentMode }: ConvertDeviceOptions = {},
): KelvraHardwareError {
  const { code, error, message } = payload
  const special = captureSpecialError({ code, message: error || message })
  if (special) return Object.assign(special, { payload })
  const HardwareError = hardwareErrorsByCode[String(code)] ?? UnknownHardwareError
  return new HardwareError({ payload, silentMode })
}
