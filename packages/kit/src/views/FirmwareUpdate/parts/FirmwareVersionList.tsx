/*
 * Lists one row for each part of the device's software, with its translated title on the left and
 * its version on the right. It keeps no state: the versions come in as props, and those that fail
 * the version check are replaced by the word for unknown.
 */
import { useIntl } from 'react-intl'
import { SizableText, XStack, YStack } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import type { FirmwareUpdateInfo } from '@shared/types/firmwareUpdateInfo'
import { firmwareTitles } from './firmwareTitles'
import { isShownVersion } from './isShownVersion'

/**
 * The order here is the order of the rows. The literal types let each name index both the versions
 * and the titles.
 */
const components = ['firmware', 'bootloader', 'ble'] as const

/** What a device runs now. */
export function FirmwareVersionList({
  versions,
}: {
  versions: Record<FirmwareUpdateInfo['firmwareType'], string>
}) {
  const { formatMessage } = useIntl()
  return (
    <YStack role="list" px="$4" py="$2" borderRadius="$4" bg="$bgSubdued">
      {components.map((component) => {
        // A reported '0.0.0' still gets its row, with the word for unknown in place of the number.
        const version = versions[component]
        return (
          <XStack key={component} role="listitem" justifyContent="space-between" gap="$3" py="$2">
            <SizableText size="$bodyLg" color="$textSubdued">
              {formatMessage({ id: firmwareTitles[component] })}
            </SizableText>
            <SizableText size="$bodyLgMedium" fontVariant="tabular-nums">
              {isShownVersion(version) ? version : formatMessage({ id: ETranslations.global_unknown })}
            </SizableText>
          </XStack>
        )
      })}
    </YStack>
  )
}
