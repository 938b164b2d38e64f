/*
 * Draws the top of the device page: a picture of the device, its name, the verification badge and
 * a rename button. It holds no state; the parent decides through `onRename` whether renaming is
 * possible.
 */
import { useIntl } from 'react-intl'
import { IconButton, SizableText, Stack, XStack, YStack } from '@components/index'
import { DeviceDrawing } from '@kit/components/Hardware/DeviceDrawing'
import { DevicePanel } from '@kit/components/Hardware/DevicePanel'
import { readDeviceImage } from '@kit/components/Hardware/deviceShapes'
import { getDeviceAvatarImage } from '@shared/hardware/getDeviceAvatarImage'
import { ETranslations } from '@shared/locale/ETranslations'
import { VerifiedBadge } from '../VerifiedBadge'
import type { DeviceDetails } from './describeDevice'

/** The device as it lies before its owner, and how they call it. */
export function DeviceHeading({
  details: { device, facts, name },
  onRename,
}: {
  details: DeviceDetails
  /**
   * Left out while a task is running and for devices used by QR code only; the pencil button is
   * then not drawn at all.
   */
  onRename?: () => void
}) {
  const { formatMessage } = useIntl()
  // The picture is chosen from the device's type and uuid. `device` may be missing, so both fall
  // back to an empty string and the heading can still be drawn.
  const image = getDeviceAvatarImage(device?.deviceType ?? '', device?.uuid ?? '')
  return (
    <YStack gap="$4" px="$5" pt="$2" pb="$3">
      <DevicePanel height={172}>
        <Stack width={144} height={144}>
          <DeviceDrawing {...readDeviceImage(image)} />
        </Stack>
      </DevicePanel>
      <XStack alignItems="center" gap="$2">
        <YStack flex={1} gap="$1" alignItems="flex-start">
          <SizableText role="heading" aria-level={2} size="$headingXl">
            {name}
          </SizableText>
          {facts && <VerifiedBadge verifiedAtVersion={device?.verifiedAtVersion} />}
        </YStack>
        {onRename && (
          <IconButton
            variant="tertiary"
            icon="PencilOutline"
            title={formatMessage({ id: ETranslations.device_rename })}
            onPress={onRename}
          />
        )}
      </XStack>
    </YStack>
  )
}
