import { useEffect, useRef } from 'react'
import { useIntl } from 'react-intl'
import { Dialog, Portal, type DialogInstance } from '@components/index'
import { DeviceNotFoundDialogContent } from '@kit/components/Hardware/DeviceNotFoundDialogContent'
import { offerToEnablePassphrases } from '@kit/components/Hardware/passphraseDisabledDialog'
import { useAppEvent } from '@kit/hooks/useAppEvent'
import { HARDWARE_ERROR_DIALOG_TYPES } from '@shared/errors/hardwareErrorDialogTypes'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { ETranslations } from '@shared/locale/ETranslations'
import { showRequestDialog, type RequestedDialog } from './showRequestDialog'

/** All that wants a device meets the same obstacle at once. */
const quietMs = 2500

/** Says why a device can't be reached, with the way on. */
export function HardwareDialogsContainer() {
  const { formatMessage } = useIntl()
  const shown = useRef<DialogInstance>(undefined)
  const requested = useRef<RequestedDialog>(undefined)
  const quiet = useRef<ReturnType<typeof setTimeout>>(undefined)

  const showRequested = () => {
    const type = requested.current
    requested.current = undefined
    quiet.current = type && setTimeout(showRequested, quietMs)
    if (type && !shown.current?.isExist()) shown.current = showRequestDialog(type)
  }
  useAppEvent(EAppEventBusNames.RequestHardwareUIDialog, ({ uiRequestType }) => {
    requested.current = uiRequestType
    if (!quiet.current) showRequested()
  })
  useEffect(() => () => clearTimeout(quiet.current), [])

  useAppEvent(EAppEventBusNames.ShowHardwareErrorDialog, ({ errorType, payload }) => {
    if (errorType === HARDWARE_ERROR_DIALOG_TYPES.PASSPHRASES_OFF) offerToEnablePassphrases(payload)
    if (errorType !== HARDWARE_ERROR_DIALOG_TYPES.DEVICE_NOT_FOUND || shown.current?.isExist()) return
    shown.current = Dialog.cancel({
      title: formatMessage({ id: ETranslations.hardware_hardware_device_not_find_error }),
      description: formatMessage({ id: ETranslations.global_connection_failed_help_text }),
      renderContent: <DeviceNotFoundDialogContent connectId={payload?.connectId} />,
      onCancelText: formatMessage({ id: ETranslations.global_got_it }),
      portalContainer: Portal.Constant.HARDWARE_UI_STATE_DIALOG,
    })
  })
  return null
}
