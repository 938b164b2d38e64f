/*
 * Shows how to bring a device into its bootloader by hand. A Zelk gets a drawing with its keys
 * marked, above a title and a description; other devices get a link to an online tutorial. The
 * marks are an svg laid over the drawing in a view box of 64 by 64, so the key shapes have to be
 * in those units: a key at x 10 with a width of 8 gets its circle at 14. The y of a key is also
 * its React key, so no two may share one.
 */
import { useIntl } from 'react-intl'
import { RichSizeableText, SizableText, Stack, YStack } from '@components/index'
import { DeviceDrawing } from '@kit/components/Hardware/DeviceDrawing'
import { DevicePanel } from '@kit/components/Hardware/DevicePanel'
import { deviceShapes } from '@kit/components/Hardware/deviceShapes'
import { FIRMWARE_MANUAL_ENTERING_BOOTLOADER_MODE_GUIDE } from '@shared/constants/buildSettings'
import { EDeviceType } from '@shared/enums/deviceType'
import { ETranslations } from '@shared/locale/ETranslations'

/** A Zelk with marks on the keys that its owner holds. */
const HeldKeys = () => (
  <DevicePanel height={224}>
    <Stack width={190} height={190}>
      <DeviceDrawing deviceType={EDeviceType.Zelk} />
      <Stack position="absolute" inset={0}>
        <svg viewBox="0 0 64 64" width="100%" height="100%">
          {deviceShapes[EDeviceType.Zelk].keys.map(([x, y, width, height]) => (
            <circle
              key={y}
              cx={x + width / 2}
              cy={y + height / 2}
              r={5}
              fill="var(--bgPrimary)"
              fillOpacity={0.35}
              stroke="var(--bgPrimary)"
            />
          ))}
        </svg>
      </Stack>
    </Stack>
  </DevicePanel>
)

/** For devices that don't get into their bootloader by themselves. */
export function EnterBootModeGuide({ deviceType }: { deviceType?: EDeviceType }) {
  const { formatMessage } = useIntl()
  // A caller that doesn't know the type leaves it undefined and gets the tutorial too, as the
  // drawing would be wrong for another device.
  if (deviceType !== EDeviceType.Zelk) {
    // The text goes in as a bare translation id, not through `formatMessage` as below, and
    // `linkList` holds the target of its link.
    return (
      <RichSizeableText
        textAlign="center"
        linkList={{ url: { url: FIRMWARE_MANUAL_ENTERING_BOOTLOADER_MODE_GUIDE } }}
      >
        {ETranslations.update_follow_online_tutorial_to_proceed_manually}
      </RichSizeableText>
    )
  }
  return (
    <YStack gap="$4">
      <HeldKeys />
      <YStack gap="$1">
        <SizableText size="$headingMd">
          {formatMessage({ id: ETranslations.update_manually_entering_bootloader_mode })}
        </SizableText>
        <SizableText color="$textSubdued">
          {formatMessage({ id: ETranslations.update_manually_entering_bootloader_mode_desc })}
        </SizableText>
      </YStack>
    </YStack>
  )
}
