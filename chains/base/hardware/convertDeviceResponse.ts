import { KelvraHardwareError } from '@shared/errors'
import { toPlainErrorObject } from '@shared/errors/toPlainErrorObject'
import type { HardwareSdkResponse } from '../types'
import { convertDeviceError } from './convertDeviceError'
import type { ConvertDeviceOptions } from './convertDeviceError'

/** Calls a device and gives what it answers. Each failure becomes an error of the hardware family. */
export async function convertDeviceResponse<Payload>(
  call: () => Promise<HardwareSdkResponse<Payload>>,
  options?: ConvertDeviceOptions,
): Promise<Payload> {
  // An SDK without the method throws before there is a promise.
  const response = await Promise.resolve()
    .then(call)
    .catch((error: unknown) => {
      throw new KelvraHardwareError(toPlainErrorObject(error))
    })
  if (response.success) return response.payload
  throw convertDeviceError(response.payload, options)
}
