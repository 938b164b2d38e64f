/*
 * Checks the proof that a device gives of its origin. A genuine one is answered with an empty
 * object, and any other with an error whose code tells the caller that the device is not genuine.
 */
import { checkProof } from '@simulated-device/firmware/certificate'
import { EHardwareVerifyCode } from '@shared/endpoints/EHardwareVerifyCode'
import { readText } from '../../readFields'
import { ServerError } from '../ServerError'
import type { Call } from '../Service'

export const verifyHardware: Call<'verifyHardware'> = async ({ input }) => {
  const isGenuine = checkProof({
    deviceType: readText(input, 'deviceType'),
    data: readText(input, 'data'),
    cert: readText(input, 'cert'),
    signature: readText(input, 'signature'),
  })
  if (isGenuine) return {}
  throw new ServerError({
    code: EHardwareVerifyCode.NotGenuine,
    message: 'The maker has signed no certificate for this device',
  })
}
