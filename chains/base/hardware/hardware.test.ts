/*
 * Checks how answers of a device become values or errors, and how those errors are recognised
 * afterwards. The cases run from the call through the table of codes and the special phrases to
 * the predicates, which also get errors as plain data.
 */
import { expect, it } from 'vitest'
import {
  BridgeNetworkError,
  ConnectTimeoutError,
  KelvraHardwareError,
  KelvraLocalError,
  UnknownHardwareError,
  UserCancel,
} from '@shared/errors'
import { HardwareErrorCode } from '@shared/errors/HardwareErrorCode'
import type { HardwareErrorPayload } from '@shared/errors/HardwareErrorPayload'
import { toPlainErrorObject } from '@shared/errors/toPlainErrorObject'
import { convertDeviceError } from './convertDeviceError'
import { convertDeviceResponse } from './convertDeviceResponse'
import { hardwareErrorsByCode } from './hardwareErrorsByCode'
import { isHardwareError } from './isHardwareError'
import { isHardwareErrorByCode } from './isHardwareErrorByCode'
import { isHardwareInterruptErrorByCode } from './isHardwareInterruptErrorByCode'

const fail = (payload: HardwareErrorPayload) =>
  convertDeviceResponse(async () => ({ success: false, payload }))

it('gives what the device answers, and its failures as errors', async () => {
  expect(await convertDeviceResponse(async () => ({ success: true, payload: '' }))).toBe('')
  await expect(fail({ code: HardwareErrorCode.ActionCancelled })).rejects.toThrow(UserCancel)
  // This code has no entry in the table, so the general class takes it and the payload stays
  // readable.
  const unknown = { code: 7199, error: 'Unknown state', message: 'Unknown state' }
  await expect(fail(unknown)).rejects.toMatchObject({
    className: 'UnknownHardwareError',
    message: 'Unknown state : 7199',
    payload: unknown,
  })
  const breakDown = () => {
    throw new TypeError('no transport')
  }
  // The first throws before a promise exists, the second rejects. Both must end in the same error.
  for (const call of [breakDown, async () => breakDown()]) {
    await expect(convertDeviceResponse(call)).rejects.toThrow(new KelvraHardwareError('no transport'))
  }
})

it('has the error whose code the device told, or one that says the same', () => {
  const { ActionCancelled, BridgeDeviceDisconnected, RuntimeError } = HardwareErrorCode
  // Where several codes share a class, an error built without a payload reports the code of the
  // class. UserCancel built for CallQueueActionCancelled therefore says ActionCancelled.
  const saysTheSame: Partial<Record<string, HardwareErrorCode>> = {
    [HardwareErrorCode.CallQueueActionCancelled]: ActionCancelled,
    [HardwareErrorCode.DeviceInterruptedFromUser]: ActionCancelled,
    [HardwareErrorCode.BleTimeoutError]: BridgeDeviceDisconnected,
    [HardwareErrorCode.BleConnectedError]: BridgeDeviceDisconnected,
    [HardwareErrorCode.BleDeviceDisconnected]: BridgeDeviceDisconnected,
    [HardwareErrorCode.DeviceNotSupportMethod]: RuntimeError,
  }
  for (const [code, HardwareError] of Object.entries(hardwareErrorsByCode)) {
    expect(String(new HardwareError({ silentMode: true }).code)).toBe(String(saysTheSame[code] ?? code))
  }
})

// The second row has the text of the first but another code, so it must not count as a timeout.
it.each([
  [ConnectTimeoutError, HardwareErrorCode.DeviceInitializeFailed, 'connect ECONNABORTED'],
  [UnknownHardwareError, HardwareErrorCode.RuntimeError, 'connect ECONNABORTED'],
  [BridgeNetworkError, HardwareErrorCode.RuntimeError, 'Bridge network error: closed'],
])('tells %o by the words of the device', (expected, code, error) => {
  const converted = convertDeviceError({ code, error })
  expect(converted).toBeInstanceOf(expected)
  // The class may have a code of its own, as ConnectTimeoutError does. The device's code is then
  // found through the payload.
  expect(isHardwareErrorByCode({ error: converted, code })).toBe(true)
})

it('knows hardware errors, also as plain data', () => {
  const code = HardwareErrorCode.BridgeTimeoutError
  const error = toPlainErrorObject(convertDeviceError({ code }))
  // Without a class name the flag on the plain object has to be enough.
  expect(isHardwareError({ error: { ...error, className: undefined } })).toBe(true)
  // With its own code gone, the error must be found by the payload's, and by any code of the list.
  expect(
    isHardwareErrorByCode({
      error: { ...error, code: undefined, payload: { code } },
      code: [HardwareErrorCode.PinInvalid, code],
    }),
  ).toBe(true)
  expect(isHardwareInterruptErrorByCode({ error })).toBe(true)
  expect(
    isHardwareInterruptErrorByCode({ error: convertDeviceError({ code: HardwareErrorCode.PinInvalid }) }),
  ).toBe(false)
  // The same code on an error from outside the hardware family doesn't count.
  expect(isHardwareErrorByCode({ error: Object.assign(new KelvraLocalError(''), { code }), code })).toBe(
    false,
  )
  expect(isHardwareError({ error: undefined })).toBe(false)
})
