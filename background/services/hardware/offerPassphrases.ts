/*
 * Turns one particular hardware error into an event that opens a dialog, and ignores every other
 * error. It returns nothing and doesn't rethrow, so the caller still has to deal with the error
 * itself.
 */
import { isHardwareErrorByCode } from '@chains/base/hardware/isHardwareErrorByCode'
import { HardwareErrorCode } from '@shared/errors/HardwareErrorCode'
import { HARDWARE_ERROR_DIALOG_TYPES } from '@shared/errors/hardwareErrorDialogTypes'
import { toPlainErrorObject } from '@shared/errors/toPlainErrorObject'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'

/** Whatever a hidden wallet was asked for can't go on while its device takes no passphrases. */
export function offerPassphrases({ error, connectId }: { error: unknown; connectId: string }): void {
  const errorCode = HardwareErrorCode.DeviceNotOpenedPassphrase
  if (!isHardwareErrorByCode({ error, code: errorCode })) return
  // Below, `connectId` is spread in last, so the caller's id wins over one that the error's
  // payload may carry.
  const { message: errorMessage, payload } = toPlainErrorObject(error)
  appEventBus.emit(EAppEventBusNames.ShowHardwareErrorDialog, {
    errorType: HARDWARE_ERROR_DIALOG_TYPES.PASSPHRASES_OFF,
    errorCode,
    errorMessage,
    payload: { ...payload, connectId },
  })
}
