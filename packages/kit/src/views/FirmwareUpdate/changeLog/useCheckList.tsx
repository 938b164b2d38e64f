import { useIntl } from 'react-intl'
import { Icon, SizableText, useInPageDialog, XStack, YStack } from '@components/index'
import { AcknowledgedFooter } from '@kit/components/AcknowledgedFooter/AcknowledgedFooter'
import { ETranslations } from '@shared/locale/ETranslations'
import type { FirmwareReleaseResult } from '@shared/types/firmwareUpdateInfo'
import { FirmwareChangeFirmwareWarn } from './FirmwareChangeFirmwareWarn'

const items = [
  { icon: 'PhoneOutline', text: ETranslations.update_keep_bluetooth_connected_and_app_active },
  { icon: 'BatteryOutline', text: ETranslations.update_charge_device },
] as const

/** What the user sees to before an update. Should it go wrong, the recovery phrase is all that is left. */
export function useCheckList({ onConfirm }: { onConfirm: () => void }) {
  const { formatMessage } = useIntl()
  const dialog = useInPageDialog()
  const showCheckList = ({ result }: { result: FirmwareReleaseResult }) => {
    const { isBootloaderMode, features } = result
    // In its bootloader, a device doesn't tell whether it has a wallet.
    const mayHaveWallet = isBootloaderMode || features.initialized !== false
    return dialog.show({
      title: formatMessage({ id: ETranslations.update_before_title }),
      renderContent: (
        <YStack gap="$4">
          {/* In a small window, the page's own warnings are out of sight. */}
          <FirmwareChangeFirmwareWarn result={result} />
          {items.map(({ icon, text }) => (
            <XStack key={text} gap="$2.5">
              <Icon name={icon} size="$5" color="$iconSubdued" />
              <SizableText flex={1} size="$bodyLg">
                {formatMessage({ id: text })}
              </SizableText>
            </XStack>
          ))}
          <AcknowledgedFooter
            label={
              mayHaveWallet ? formatMessage({ id: ETranslations.update_phrase_written_down }) : undefined
            }
            onConfirmText={formatMessage({ id: ETranslations.update_update_now })}
            onConfirm={onConfirm}
          />
        </YStack>
      ),
    })
  }
  return { showCheckList }
}
