/*
 * Lists the waiting updates as an accordion, with the version change in each header and the
 * changelog inside. FirmwareChangeLogContentView picks the updates and the section that starts
 * open, and ChangeLogSection draws one of them.
 */
import { useIntl } from 'react-intl'
import { Accordion, Icon, SizableText, Stack, YStack, type StackProps } from '@components/index'
import type { FirmwareReleaseResult, FirmwareUpdateInfo } from '@shared/types/firmwareUpdateInfo'
import { firmwareTitles } from '../parts/firmwareTitles'
import { FirmwareVersionChange } from '../parts/FirmwareVersionChange'
import { ChangeLogMarkdown } from './ChangeLogMarkdown'

/**
 * The item's value has to be the firmwareType, because the accordion's defaultValue names the open
 * section by it.
 */
function ChangeLogSection({
  updateInfo: { firmwareType, fromVersion, toVersion, changelog },
}: {
  updateInfo: FirmwareUpdateInfo
}) {
  const { formatMessage } = useIntl()
  return (
    <Accordion.Item value={firmwareType} px="$4" borderRadius="$4" bg="$bgSubdued">
      <Accordion.Trigger py="$3.5" gap="$3">
        {({ open }) => (
          <>
            <YStack flex={1} gap="$1">
              <SizableText size="$bodyLgMedium">
                {formatMessage({ id: firmwareTitles[firmwareType] })}
              </SizableText>
              <FirmwareVersionChange fromVersion={fromVersion} toVersion={toVersion} />
            </YStack>
            <Stack animation="quick" transform={open ? 'rotate(180deg)' : 'rotate(0deg)'}>
              <Icon name="ChevronDownSmallOutline" size="$5" color="$iconSubdued" />
            </Stack>
          </>
        )}
      </Accordion.Trigger>
      <Accordion.Content pb="$4">
        <ChangeLogMarkdown changelog={changelog} />
      </Accordion.Content>
    </Accordion.Item>
  )
}

/** What the update brings, for each firmware that gets one. */
export function FirmwareChangeLogContentView({
  result: { updateInfos },
  ...props
}: StackProps & { result: Pick<FirmwareReleaseResult, 'updateInfos'> }) {
  // The order is fixed, and what has no upgrade drops out. With upgrades for firmware and ble
  // alone, there are two sections, firmware first.
  const updates = [updateInfos.firmware, updateInfos.bootloader, updateInfos.ble].filter(
    ({ hasUpgrade }) => hasUpgrade,
  )
  // One section is open at a time, the first to begin with, and collapsible lets that one be
  // closed, too. Without updates, defaultValue is undefined and the list is empty. The caller's
  // props can replace the gap, but not the settings that follow them.
  return (
    <Accordion gap="$3" {...props} type="single" collapsible defaultValue={updates.at(0)?.firmwareType}>
      {updates.map((updateInfo) => (
        <ChangeLogSection key={updateInfo.firmwareType} updateInfo={updateInfo} />
      ))}
    </Accordion>
  )
}
