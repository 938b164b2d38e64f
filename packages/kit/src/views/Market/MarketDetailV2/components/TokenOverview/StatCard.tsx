import {
  Icon,
  listItemPressStyle,
  Popover,
  SizableText,
  XStack,
  YStack,
  type ColorToken,
  type IconName,
} from '@components/index'

type StatCardProps = {
  label: string
  value: string
  icon?: IconName
  iconColor?: ColorToken
  tooltip?: string
  onPress?: () => void
}

/** One figure and its name. The cards of a row share its width. */
export function StatCard({
  label,
  value,
  icon,
  iconColor = '$iconSuccess',
  tooltip,
  onPress,
}: StatCardProps) {
  const pressable = onPress && { role: 'button' as const, onPress, ...listItemPressStyle }
  return (
    <YStack
      flex={1}
      minWidth="40%"
      $xs={{ minWidth: '100%' }}
      minHeight="$16"
      alignItems="center"
      justifyContent="center"
      gap="$1"
      p="$2"
      borderRadius="$3"
      bg="$bgStrong"
      {...pressable}
    >
      <XStack alignItems="center" gap="$0.5" maxWidth="100%">
        <SizableText size="$bodyMd" color="$textSubdued" textAlign="center" flexShrink={1}>
          {label}
        </SizableText>
        {onPress && <Icon name="ChevronRightSmallOutline" size="$4" color="$iconSubdued" />}
        {tooltip && <Popover.Tooltip title={label} tooltip={tooltip} placement="top" />}
      </XStack>
      <XStack alignItems="center" gap="$1">
        {icon && <Icon name={icon} size="$4" color={iconColor} />}
        <SizableText size="$bodyLgMedium" fontVariant="tabular-nums">
          {value}
        </SizableText>
      </XStack>
    </YStack>
  )
}
