/*
 * Creating this error has a side effect: unless silentMode is set, the constructor emits the event
 * for the hardware error dialog. Pass silentMode where the error is only to be thrown or compared.
 */
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { ETranslations } from '@shared/locale/ETranslations'
import { EKelvraErrorClassNames } from '../EKelvraErrorClassNames'
import type { ErrorProps } from '../ErrorProps'
import { HardwareErrorCode } from '../HardwareErrorCode'
import { HARDWARE_ERROR_DIALOG_TYPES } from '../hardwareErrorDialogTypes'
import { defineHardwareError } from './defineHardwareError'

const message = 'DeviceNotFound'

/** Opens the dialog that helps to find the device, unless it is to stay silent. */
export class DeviceNotFound extends defineHardwareError({
  code: HardwareErrorCode.DeviceNotFound,
  message,
  key: ETranslations.hardware_device_not_find_error,
  className: EKelvraErrorClassNames.DeviceNotFound,
  reconnect: true,
}) {
  constructor(props: ErrorProps & { silentMode?: boolean } = {}) {
    super(props)
    // The error is complete by now; only the dialog is skipped.
    if (props.silentMode) return
    const { payload } = props
    // The device's own values come first, and || also passes over 0 and empty strings. With just {
    // message: 'gone' }, the dialog gets 'gone' and the DeviceNotFound code.
    appEventBus.emit(EAppEventBusNames.ShowHardwareErrorDialog, {
      errorType: HARDWARE_ERROR_DIALOG_TYPES.DEVICE_NOT_FOUND,
      errorCode: payload?.code || HardwareErrorCode.DeviceNotFound,
      errorMessage: payload?.message || props.message || message,
      payload,
    })
  }
}
