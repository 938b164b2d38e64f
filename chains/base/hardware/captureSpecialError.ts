/*
 * Looks into a device's message for two known phrases and gives undefined when neither fits, so
 * that the caller goes on by code.
 */
import { BridgeNetworkError, ConnectTimeoutError } from '@shared/errors'
import type { KelvraHardwareError } from '@shared/errors'
import { HardwareErrorCode } from '@shared/errors/HardwareErrorCode'

/** Two failures that only their text tells apart. */
export function captureSpecialError({
  code,
  message,
}: {
  code: unknown
  message: unknown
}): KelvraHardwareError | undefined {
  if (typeof message !== 'string') return undefined
  // The code may come as text, hence Number. Both conditions must hold.
  if (Number(code) === HardwareErrorCode.DeviceInitializeFailed && message.includes('ECONNABORTED')) {
    return new ConnectTimeoutError({ message })
  }
  return message.includes('Bridge network error') ? new BridgeNetworkError({ message }) : undefined
}
