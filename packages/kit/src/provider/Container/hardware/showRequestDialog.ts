import { Dialog, Portal, type DialogInstance } from '@components/index'
import {
  checkBLEPermissions,
  openBLEPermissionsSettings,
  openBLESettings,
} from '@kit/components/Hardware/blePermissions'
import { EHardwareUiStateAction as Action } from '@shared/enums/hardwareUiStateAction'
import type { AppEventPayloads } from '@shared/eventBus/AppEventPayloads'
import type { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'

export type RequestedDialog = AppEventPayloads[EAppEventBusNames.RequestHardwareUIDialog]['uiRequestType']

const texts: Partial<Record<RequestedDialog, { title: ETranslations; description: ETranslations }>> = {
  [Action.BLUETOOTH_PERMISSION]: {
    title: ETranslations.onboarding_enable_bluetooth,
    description: ETranslations.hardware_bluetooth_requires_permission_error,
  },
  [Action.BLUETOOTH_CHARACTERISTIC_NOTIFY_CHANGE_FAILURE]: {
    title: ETranslations.troubleshooting_bluetooth,
    description: ETranslations.feedback_try_repairing_device_in_settings,
  },
}

/** The settings in which Bluetooth can be had again. */
const openWayToBluetooth = async () => {
  if (await checkBLEPermissions()) await openBLESettings()
  else await openBLEPermissionsSettings()
}

/** Tells why no device can be reached at all, and leads to the settings. A phone's browser has no other way to one. */
export function showRequestDialog(type: RequestedDialog): DialogInstance | undefined {
  const { formatMessage } = appLocale.intl
  const text = texts[type]
  return (
    text &&
    Dialog.show({
      icon: 'BluetoothOutline',
      title: formatMessage({ id: text.title }),
      description: formatMessage({ id: text.description }),
      onConfirmText: formatMessage({ id: ETranslations.global_go_to_settings }),
      onConfirm: openWayToBluetooth,
      portalContainer: Portal.Constant.HARDWARE_UI_STATE_DIALOG,
    })
  )
}
