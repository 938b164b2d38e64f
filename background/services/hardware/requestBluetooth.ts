/*
 * Sorts a failed connection by its error code and emits the matching event: a request dialog for
 * Bluetooth permissions or a failed notify change, an error dialog for a lost bridge device. An
 * error with none of these codes emits nothing, and the error is never rethrown.
 */
import { isHardwareErrorByCode } from '@chains/base/hardware/isHardwareErrorByCode'
import { EHardwareUiStateAction as Action } from '@shared/enums/hardwareUiStateAction'
import { HardwareErrorCode as Code } from '@shared/errors/HardwareErrorCode'
import { HARDWARE_ERROR_DIALOG_TYPES } from '@shared/errors/hardwareErrorDialogTypes'
import { toPlainErrorObject } from '@shared/errors/toPlainErrorObject'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'

/** Where a device wasn't reached, shows the user how to change that: in the phone's settings, or at the device. */
export function requestBluetooth({ error }: { error: unknown }): void {
  const request = (
    uiRequestType: Action.BLUETOOTH_PERMISSION | Action.BLUETOOTH_CHARACTERISTIC_NOTIFY_CHANGE_FAILURE,
  ) => appEventBus.emit(EAppEventBusNames.RequestHardwareUIDialog, { uiRequestType })
  // One match out of the three is enough, and all lead to the same permission dialog.
  const offCodes = [Code.BlePermissionError, Code.BleLocationError, Code.BleLocationServicesDisabled]
  if (isHardwareErrorByCode({ error, code: offCodes })) request(Action.BLUETOOTH_PERMISSION)
  if (isHardwareErrorByCode({ error, code: Code.BleCharacteristicNotifyChangeFailure })) {
    request(Action.BLUETOOTH_CHARACTERISTIC_NOTIFY_CHANGE_FAILURE)
  }
  if (isHardwareErrorByCode({ error, code: Code.BridgeDeviceDisconnected })) {
    // The default fills in only when the plain error has no code of its own, so the dialog gets a
    // code either way.
    const { code = Code.BridgeDeviceDisconnected, message: errorMessage, payload } = toPlainErrorObject(error)
    appEventBus.emit(EAppEventBusNames.ShowHardwareErrorDialog, {
      errorType: HARDWARE_ERROR_DIALOG_TYPES.DEVICE_NOT_FOUND,
      errorCode: code,
      errorMessage: errorMessage ?? '',
      payload,
    })
  }
}
