/*
 * Throws the given text as an invalid-parameter HardwareError and never returns.
 */
import { HardwareErrorCode } from '@shared/errors/HardwareErrorCode'
import { HardwareError } from '../../definitions/HardwareError'

export const refuse = (text: string): never => {
  throw new HardwareError(HardwareErrorCode.CallMethodInvalidParameter, text)
}
