/*
 * Draws a centred icon with a heading and an optional message under it, from props alone. The tone
 * decides both the icon's colour and the role: a destructive one is an alert, which screen readers
 * announce at once, and the others are a status, which waits its turn.
 */
import { Icon, SizableText, YStack, type IconName } from '@components/index'

const colours = { success: '$iconSuccess', destructive: '$iconCritical', default: '$iconSubdued' } as const

/** Says how an update stands. */
export const FirmwareUpdateBaseMessageView = ({
  icon,
  tone = 'default',
  title,
  message,
}: {
  icon: IconName
  /**
   * Taken from the keys of the colour table, so a tone without a colour doesn't compile.
   */
  tone?: keyof typeof colours
  title: string
  message?: string
}) => (
  <YStack role={tone === 'destructive' ? 'alert' : 'status'} alignItems="center" gap="$4" pt="$6" px="$3">
    <Icon name={icon} size="$16" color={colours[tone]} />
    <YStack gap="$2">
      <SizableText role="heading" aria-level={2} size="$headingXl" textAlign="center" textWrap="balance">
        {title}
      </SizableText>
      {message && (
        <SizableText size="$bodyLg" color="$textSubdued" textAlign="center" textWrap="balance">
          {message}
        </SizableText>
      )}
    </YStack>
  </YStack>
)
