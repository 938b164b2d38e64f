/*
 * Tells that there is nothing newer to install: a success message, an alert if the device is in
 * its bootloader, and the versions that the check found on it.
 */
import { useIntl } from 'react-intl'
import { YStack } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import type { FirmwareReleaseResult } from '@shared/types/firmwareUpdateInfo'
import { BootloaderModeAlert } from './BootloaderModeAlert'
import { FirmwareUpdateBaseMessageView } from '../parts/FirmwareUpdateBaseMessageView'
import { FirmwareVersionList } from '../parts/FirmwareVersionList'

export function FirmwareLatestVersionInstalled({
  result: { updateInfos, isBootloaderMode },
}: {
  result: Pick<FirmwareReleaseResult, 'updateInfos' | 'isBootloaderMode'>
}) {
  const { formatMessage } = useIntl()
  // Each of the three is read without a check, so `updateInfos` must have an entry for firmware,
  // bootloader and ble, also when none of them has an update.
  const { firmware, bootloader, ble } = updateInfos
  return (
    <YStack gap="$6">
      <FirmwareUpdateBaseMessageView
        icon="CheckRadioSolid"
        tone="success"
        title={formatMessage({ id: ETranslations.update_latest_version })}
      />
      {isBootloaderMode && <BootloaderModeAlert />}
      <FirmwareVersionList
        versions={{
          firmware: firmware.fromVersion,
          bootloader: bootloader.fromVersion,
          ble: ble.fromVersion,
        }}
      />
    </YStack>
  )
}
