/*
 * Decides whether a change of firmware type may go ahead and answers through one of two callbacks.
 * Only the way from Universal to Bitcoin-only needs a look at the bootloader, which happens in a
 * dialog; the other cases are settled at once.
 */
import { useIntl } from 'react-intl'
import { useInPageDialog } from '@components/index'
import { EFirmwareType } from '@shared/enums/firmwareType'
import { ETranslations } from '@shared/locale/ETranslations'
import type { RefilledDevice } from '@shared/types/refilledRecords'
import { FirmwareChangeDialogContentBase } from './FirmwareChangeDialogContentBase'

/** Before a device changes to the other type of firmware. */
export function useFirmwareChangeDialog({
  device,
  onSuccess,
  onUpgradeFirmware,
}: {
  device?: RefilledDevice
  /** The change may go ahead. */
  onSuccess: (target: EFirmwareType, from: EFirmwareType) => void
  /** The firmware has to be updated first. */
  onUpgradeFirmware: () => void
}) {
  const { formatMessage } = useIntl()
  const dialog = useInPageDialog()

  const show = ({
    hasAllowChangeFirmwareType,
    targetFirmwareType,
    fromFirmwareType,
  }: {
    hasAllowChangeFirmwareType: boolean
    targetFirmwareType: EFirmwareType
    fromFirmwareType: EFirmwareType
  }) => {
    // This comes before the check for `device`, so a model that may not change is sent to the
    // update even without a record. A missing device otherwise ends the call with no callback.
    if (!hasAllowChangeFirmwareType) return onUpgradeFirmware()
    if (!device) return undefined
    const isToBitcoin =
      fromFirmwareType === EFirmwareType.Universal && targetFirmwareType === EFirmwareType.BitcoinOnly
    // From Bitcoin-only to Universal the device isn't asked.
    if (!isToBitcoin) return onSuccess(targetFirmwareType, fromFirmwareType)

    const { close } = dialog.show({
      icon: 'InfoCircleOutline',
      title: formatMessage({ id: ETranslations.hardware_checking_device }),
      showFooter: false,
      dismissOnOverlayPress: false,
      renderContent: (
        <FirmwareChangeDialogContentBase
          device={device}
          onStateChange={async ({ type }) => {
            // Loading and errors stay in the dialog, where the user can retry or cancel.
            if (type !== 'success' && type !== 'upgrade-firmware') return
            // The dialog has to be closed before the callback runs, as that may open a modal of
            // its own, like `openUpdate` in the settings.
            await close()
            if (type === 'success') onSuccess(targetFirmwareType, fromFirmwareType)
            else onUpgradeFirmware()
          }}
          onCancel={() => close({ flag: 'cancel' })}
        />
      ),
    })
    return undefined
  }
  return { show }
}
