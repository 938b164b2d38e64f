/*
 * Offers the firmware update, the change between the two firmware types and the check of the
 * device's genuineness. The first two end in the same update modal, opened by `openUpdate` with or
 * without a target type, while the check runs in a dialog of its own. What is displayed and
 * whether a type change is offered both come from `summarizeDevice`.
 */
import { useIntl } from 'react-intl'
import { Toast } from '@components/index'
import { useFirmwareVerifyDialog } from '@kit/components/FirmwareVerify/useFirmwareVerifyDialog'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { EFirmwareType } from '@shared/enums/firmwareType'
import { ETranslations } from '@shared/locale/ETranslations'
import { EModalFirmwareUpdateRoutes, EModalRoutes } from '@shared/routes'
import type { DeviceFacts } from '@shared/types/deviceFacts'
import type { RefilledDevice } from '@shared/types/refilledRecords'
import { useFirmwareChangeDialog } from '../firmwareType/useFirmwareChangeDialog'
import { summarizeDevice } from './summarizeDevice'

const { BitcoinOnly, Universal } = EFirmwareType

/** What runs on the device, and whether the maker knows it. */
export function DeviceFirmware({
  device,
  facts,
  disabled,
  reload,
}: {
  device: RefilledDevice
  facts: DeviceFacts
  disabled: boolean
  /**
   * Called when the verification dialog closes, so that the page picks up the result of the check.
   */
  reload: () => Promise<void>
}) {
  const { connectId } = device
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation()
  const { firmwareType, firmwareVersionDisplay, isAllowChangeFirmwareType } = summarizeDevice({ facts })
  const { showFirmwareVerifyDialog, isLoading } = useFirmwareVerifyDialog()

  // Without an argument the modal gets no target type, as for a plain update. The update row calls
  // this through an arrow function, which keeps the press event from arriving as `toFirmwareType`.
  const openUpdate = (toFirmwareType?: EFirmwareType) =>
    navigation.pushModal(EModalRoutes.FirmwareUpdateModal, {
      screen: EModalFirmwareUpdateRoutes.ChangeLog,
      params: { connectId, firmwareType: toFirmwareType },
    })
  const firmwareChange = useFirmwareChangeDialog({
    device,
    onSuccess: openUpdate,
    // The type change needs newer firmware first, so the user is told why and then sent to the
    // plain update, without the target type.
    onUpgradeFirmware: () => {
      Toast.message({ title: formatMessage({ id: ETranslations.device_firmware_type_update_first }) })
      openUpdate()
    },
  })
  // Decides both the row's title and its target: Bitcoin-only firmware is offered Universal, and
  // any other value is offered BitcoinOnly.
  const isBitcoinOnly = firmwareType === BitcoinOnly

  return (
    <>
      <ListItem
        icon="DownloadOutline"
        title={formatMessage({ id: ETranslations.global_firmware })}
        subtitle={firmwareVersionDisplay}
        drillIn
        disabled={disabled}
        onPress={() => openUpdate()}
      />
      {isAllowChangeFirmwareType && (
        <ListItem
          icon="SwitchHorOutline"
          title={formatMessage({
            id: isBitcoinOnly
              ? ETranslations.device_firmware_type_universal
              : ETranslations.device_firmware_type_bitcoin,
          })}
          drillIn
          disabled={disabled}
          onPress={() =>
            firmwareChange.show({
              hasAllowChangeFirmwareType: isAllowChangeFirmwareType,
              targetFirmwareType: isBitcoinOnly ? Universal : BitcoinOnly,
              fromFirmwareType: firmwareType,
            })
          }
        />
      )}
      <ListItem
        icon="DocumentSearch2Outline"
        title={formatMessage({ id: ETranslations.device_verify })}
        drillIn
        isLoading={isLoading}
        disabled={disabled || isLoading}
        onPress={() => showFirmwareVerifyDialog({ device, onClose: reload })}
      />
    </>
  )
}
