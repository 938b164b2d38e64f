/*
 * Creating this error also emits the event that offers the firmware update, provided the payload
 * names the device by connectId.
 */
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { ETranslations } from '@shared/locale/ETranslations'
import type { ErrorProps } from '../ErrorProps'
import { HardwareErrorCode } from '../HardwareErrorCode'
import { defineHardwareError } from './defineHardwareError'

/** The device waits for firmware, so the update is offered at once. */
export class NotInBootLoaderMode extends defineHardwareError({
  code: HardwareErrorCode.NotAllowInBootloaderMode,
  message: 'NotInBootLoaderMode',
  key: ETranslations.update_device_in_bootloader_mode,
}) {
  constructor(props?: ErrorProps) {
    super(props)
    // With no props, no payload or an empty connectId nothing is emitted, and the error is still
    // there to be thrown.
    const connectId = props?.payload?.connectId
    if (connectId) appEventBus.emit(EAppEventBusNames.ShowFirmwareUpdateFromBootloaderMode, { connectId })
  }
}
