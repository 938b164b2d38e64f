import {
  Button,
  IconButton,
  SizableText,
  YStack,
  type IconButtonProps,
  type StackProps,
} from '@components/index'

export type ActionItemProps = Omit<IconButtonProps, 'title'> & {
  label: string
  /** Draws an ordinary button. */
  showButtonStyle?: boolean
  verticalContainerProps?: StackProps
}

/** A round button with its name beneath. */
export function ActionItem({
  label,
  icon,
  showButtonStyle = false,
  verticalContainerProps,
  ...button
}: ActionItemProps) {
  const { iconSize: _, iconColor: __, ...plain } = button
  if (showButtonStyle) {
    return (
      <Button icon={icon} {...plain}>
        {label}
      </Button>
    )
  }
  return (
    <YStack alignItems="center" gap="$2" minWidth="$16" {...verticalContainerProps}>
      {/* Its name is pressed as well. */}
      <IconButton
        icon={icon}
        title={label}
        size="large"
        hitSlop={{ left: 8, right: 8, bottom: 24 }}
        {...button}
      />
      <SizableText
        // The button has said it.
        aria-hidden
        pointerEvents="none"
        // A long name may use the gaps beside it: where it widens the item, the last one gets a row of its own.
        mx="$-1"
        maxWidth={72}
        size="$bodySm"
        color={button.disabled ? '$textDisabled' : '$textSubdued'}
        textAlign="center"
        numberOfLines={2}
        userSelect="none"
      >
        {label}
      </SizableText>
    </YStack>
  )
}
