/*
 * Renders a pressable branch icon with an optional label beside it. The label always goes to the
 * accessible name, so the trigger can be announced even when no text is drawn.
 */
import {
  Icon,
  listItemPressStyle,
  SizableText,
  useMedia,
  XStack,
  type IconProps,
  type SizableTextProps,
  type StackProps,
} from '@components/index'

type DeriveTypeSelectorTriggerIconRendererProps = {
  /** Of the address type in use. */
  label?: string
  /**
   * Not enough by itself: the text also needs a screen wider than the small breakpoint.
   */
  autoShowLabel?: boolean
  onPress?: StackProps['onPress']
  /**
   * Spread after the defaults, so a size of $4 replaces $4.5 while the colour stays.
   */
  iconProps?: Partial<IconProps>
  labelProps?: SizableTextProps
  /**
   * Applied last, so an onPress in here would replace the one above.
   */
  containerProps?: StackProps
}

/** Opens the list of address types beside an address. */
export function DeriveTypeSelectorTriggerIconRenderer({
  label,
  autoShowLabel = false,
  onPress,
  iconProps,
  labelProps,
  containerProps,
}: DeriveTypeSelectorTriggerIconRendererProps) {
  const { gtSm } = useMedia()
  return (
    <XStack
      role="button"
      aria-haspopup="dialog"
      aria-label={label}
      testID="wallet-derivation-path-selector-trigger"
      alignItems="center"
      hitSlop={{ right: 16, top: 16, bottom: 16 }}
      borderRadius="$1"
      {...listItemPressStyle}
      onPress={onPress}
      {...containerProps}
    >
      <Icon name="BranchesOutline" size="$4.5" color="$iconSubdued" {...iconProps} />
      {autoShowLabel && gtSm && (
        <SizableText size="$bodyMd" color="$textSubdued" pl="$2" pr="$1" userSelect="none" {...labelProps}>
          {label}
        </SizableText>
      )}
    </XStack>
  )
}
