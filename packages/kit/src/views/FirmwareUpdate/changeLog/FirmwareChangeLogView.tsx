/*
 * Presents a found update and starts it. The drawing, title, warnings and changelogs are all drawn
 * from one result. The footer button runs begin, which looks for a USB connection and then opens
 * the check list; once that is confirmed, the install page takes this page's place and receives
 * the same result.
 */
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { firmwareUpdateStepInfoAtom } from '@background/states/atoms'
import { Page, SizableText, Stack, useInPageDialog, YStack } from '@components/index'
import { DeviceDrawing } from '@kit/components/Hardware/DeviceDrawing'
import { DevicePanel } from '@kit/components/Hardware/DevicePanel'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { EDeviceType } from '@shared/enums/deviceType'
import { EFirmwareType } from '@shared/enums/firmwareType'
import { EFirmwareUpdateSteps } from '@shared/enums/firmwareUpdateSteps'
import { ETranslations } from '@shared/locale/ETranslations'
import { EModalFirmwareUpdateRoutes, type ModalFirmwareUpdateParamList } from '@shared/routes'
import type { FirmwareReleaseResult } from '@shared/types/firmwareUpdateInfo'
import { changesFirmwareType } from '../parts/changesFirmwareType'
import { BootloaderModeAlert } from './BootloaderModeAlert'
import { FirmwareChangeFirmwareWarn } from './FirmwareChangeFirmwareWarn'
import { FirmwareChangeLogContentView } from './FirmwareChangeLogContentView'
import { useCheckList } from './useCheckList'

const { Install, InstallV2 } = EModalFirmwareUpdateRoutes

/**
 * An update that keeps the firmware type gets the general title. One that changes it is named
 * after the type it leads to, where whatever isn't Bitcoin-only counts as universal.
 */
function getTitle(result: FirmwareReleaseResult): ETranslations {
  if (!changesFirmwareType(result)) return ETranslations.update_available
  return result.updateInfos.firmware.toFirmwareType === EFirmwareType.BitcoinOnly
    ? ETranslations.device_firmware_type_bitcoin
    : ETranslations.device_firmware_type_universal
}

/** What an update brings, and the way to it. */
export function FirmwareChangeLogView({ result }: { result: FirmwareReleaseResult }) {
  const { deviceType, isBootloaderMode } = result
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation<ModalFirmwareUpdateParamList>()
  const dialog = useInPageDialog()
  const { showCheckList } = useCheckList({
    // Runs once the check list is confirmed. Using replace instead of push takes this page out of
    // the stack, so going back from the install page doesn't lead here again. Ulvo devices go to
    // InstallV2, all others to Install.
    onConfirm: () => navigation.replace(deviceType === EDeviceType.Ulvo ? InstallV2 : Install, { result }),
  })
  const begin = async () => {
    // Asked anew at each press, so a device that is plugged in after the dialog below is found the
    // next time.
    if (await backgroundApiProxy.serviceHardware.detectUSBDeviceAvailability()) {
      // The step is stored, and waited for, before the check list opens, so whatever reads the
      // atom finds showCheckList by then.
      await firmwareUpdateStepInfoAtom.set({ step: EFirmwareUpdateSteps.showCheckList })
      showCheckList({ result })
      return
    }
    // Without USB, neither the step nor the page changes. The dialog only explains what is needed,
    // and the button can be pressed again.
    dialog.confirm({
      icon: 'TypeCoutline',
      title: formatMessage({ id: ETranslations.upgrade_use_usb }),
      description: formatMessage({ id: ETranslations.upgrade_recommend_usb }),
      onConfirmText: formatMessage({ id: ETranslations.global_got_it }),
    })
  }
  return (
    <YStack gap="$5">
      <DevicePanel height={160}>
        <Stack width={132} height={132}>
          <DeviceDrawing deviceType={deviceType} />
        </Stack>
      </DevicePanel>
      <YStack gap="$1">
        <SizableText role="heading" aria-level={2} size="$headingXl">
          {formatMessage({ id: getTitle(result) })}
        </SizableText>
        {changesFirmwareType(result) && (
          <SizableText color="$textSubdued">
            {formatMessage({ id: ETranslations.firmware_update_changelog_introduction })}
          </SizableText>
        )}
      </YStack>
      {isBootloaderMode && <BootloaderModeAlert />}
      <FirmwareChangeFirmwareWarn result={result} />
      <FirmwareChangeLogContentView result={result} />
      <Page.Footer onConfirmText={formatMessage({ id: ETranslations.update_update_now })} onConfirm={begin} />
    </YStack>
  )
}
