/*
 * Turns what a Bluetooth operation failed with into a HardwareError and hands the original on as
 * its cause. For connecting and writing, the error numbers are looked at first and the message
 * after them; for monitoring, the reason text comes first and the error's own code is the
 * fallback. Both ways return the new error and leave the throwing to the caller.
 */
import { BluetoothError } from '@platform/ports/BluetoothError'
import { HardwareErrorCode as Code } from '@shared/errors/HardwareErrorCode'
import { HardwareError } from '../core/definitions/HardwareError'

/** What Android answers to a phone that isn't paired any more. */
const unpairedAttError = 22
const unlikelyAttError = 0x0e

function findCode(error: unknown): Code | undefined {
  if (error instanceof BluetoothError) {
    const { iosErrorCode, attErrorCode, reason } = error
    // Has to come before the check of attErrorCode: an error with this reason and attErrorCode 22
    // means removed pairing, not a bond error.
    if (iosErrorCode === unlikelyAttError || reason === 'Peer removed pairing information') {
      return Code.BlePeerRemovedPairingInformation
    }
    if (attErrorCode === unpairedAttError) return Code.BleDeviceBondError
  }
  const isGone = error instanceof Error && /was disconnected|not found/.test(error.message)
  return isGone ? Code.BleDeviceDisconnected : undefined
}

/** What a failure to connect or to write means. */
export function remapError(error: unknown): HardwareError {
  // An error that was already remapped passes unchanged, so remapping twice neither wraps it nor
  // loses its code.
  if (error instanceof HardwareError) return error
  const cause = error instanceof Error ? error : new Error(String(error))
  const code = findCode(error)
  if (code !== undefined) return new HardwareError(code, undefined, cause)
  const reason = error instanceof BluetoothError ? error.reason : undefined
  return new HardwareError(Code.BleConnectedError, reason ?? cause.message, cause)
}

/**
 * The first match wins, so the timeout stays last: a text that names both the timeout and
 * "Encryption is insufficient" has to give BleDeviceBondError.
 */
const monitorReasons: [Code, RegExp][] = [
  [
    Code.BleCharacteristicNotifyChangeFailure,
    /Cannot (?:write|find) client characteristic config descriptor|The handle is invalid|Writing is not permitted|notify change failed for device/,
  ],
  [Code.BleDeviceBondError, /Encryption is insufficient/],
  [Code.BleTimeoutError, /The connection has timed out unexpectedly/],
]

/** What it means that nothing more is heard of the device. */
export function remapMonitorError(error: BluetoothError): HardwareError {
  // A missing reason is tested as an empty text, which none of the patterns match, so error.code
  // decides.
  const known = monitorReasons.find(([, reason]) => reason.test(error.reason ?? ''))
  const otherwise =
    error.code === 'disconnected' ? Code.BleDeviceDisconnected : Code.BleCharacteristicNotifyError
  return new HardwareError(known?.[0] ?? otherwise, undefined, error)
}
