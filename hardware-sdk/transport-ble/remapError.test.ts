/*
 * Checks which error code each Bluetooth failure is turned into, first for connecting and writing,
 * then for monitoring. Each row pairs a failure with the code it must come out as, and some rows
 * carry two signs at once to pin down which of them wins.
 */
import { expect, test } from 'vitest'
import { BluetoothError } from '@platform/ports/BluetoothError'
import { HardwareErrorCode as Code } from '@shared/errors/HardwareErrorCode'
import { remapError, remapMonitorError } from './remapError'

const error = (details: Partial<ConstructorParameters<typeof BluetoothError>[0]>) =>
  new BluetoothError({ message: 'failed', ...details })

// The first row holds both the pairing reason and attErrorCode 22, which alone would give
// BleDeviceBondError: the reason has to win.
test.each<[Error, Code, string?]>([
  [
    error({ reason: 'Peer removed pairing information', attErrorCode: 22 }),
    Code.BlePeerRemovedPairingInformation,
  ],
  [error({ iosErrorCode: 14 }), Code.BlePeerRemovedPairingInformation],
  [error({ attErrorCode: 22 }), Code.BleDeviceBondError],
  [new Error('Device 1 was disconnected'), Code.BleDeviceDisconnected],
  [new Error('Device 1 not found'), Code.BleDeviceDisconnected],
  [error({ reason: 'GATT exception' }), Code.BleConnectedError, 'GATT exception'],
  [error({}), Code.BleConnectedError, 'failed'],
])('%s means %s', (failure, errorCode, message) => {
  // The message is compared only in rows that name one: the reason where there is one, else the
  // error's own message.
  expect(remapError(failure)).toMatchObject({ errorCode, ...(message && { message }) })
})

const timedOut = 'The connection has timed out unexpectedly'

// The first two texts also match the timeout, yet the more precise cause after it decides the
// code.
test.each<[string, Code]>([
  [`${timedOut}. Writing is not permitted`, Code.BleCharacteristicNotifyChangeFailure],
  [`${timedOut}. Encryption is insufficient`, Code.BleDeviceBondError],
  [timedOut, Code.BleTimeoutError],
  ['something else', Code.BleCharacteristicNotifyError],
])('nothing is heard any more: %s', (reason, errorCode) => {
  expect(remapMonitorError(error({ reason }))).toMatchObject({ errorCode })
})
