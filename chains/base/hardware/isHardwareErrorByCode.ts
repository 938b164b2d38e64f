import type { ECustomKelvraHardwareError } from '@shared/errors/ECustomKelvraHardwareError'
import type { HardwareErrorCode } from '@shared/errors/HardwareErrorCode'
import { readErrorFields } from '@shared/errors/readErrorFields'
import { isHardwareError } from './isHardwareError'

type Code = HardwareErrorCode | ECustomKelvraHardwareError

/** Whether a device failed with the code, or with one of them. */
export function isHardwareErrorByCode({
  error,
  code,
}: {
  error: unknown
  code: Code | readonly Code[]
}): boolean {
  if (!isHardwareError({ error })) return false
  const { code: ownCode, payload } = readErrorFields(error)
  // Codes may have become texts on their way.
  const wanted = [code].flat().map(String)
  return [ownCode, payload?.code].some((found) => found !== undefined && wanted.includes(String(found)))
}
