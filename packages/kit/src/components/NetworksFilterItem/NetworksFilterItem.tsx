import {
  Icon,
  Image,
  listItemPressStyle,
  SizableText,
  Tooltip,
  XStack,
  type StackProps,
} from '@components/index'

export type NetworksFilterItemProps = Omit<StackProps, 'children'> & {
  networkImageUri?: string
  networkName?: string
  isSelected?: boolean
  /** Also names a chip that shows no name. */
  tooltipContent?: string
  /** Looks like it. What a press then says is the caller's. */
  disabled?: boolean
  isAllNetworks?: boolean
}

/** One network of a row to choose from. */
export function NetworksFilterItem(props: NetworksFilterItemProps) {
  const { networkImageUri, networkName, isSelected = false, tooltipContent, ...others } = props
  const { disabled = false, isAllNetworks = false, ...settings } = others
  const chip = (
    <XStack
      role="button"
      aria-label={networkName ?? tooltipContent}
      aria-pressed={isSelected}
      aria-disabled={disabled}
      alignItems="center"
      justifyContent="center"
      gap="$2"
      height="$9"
      minWidth={44}
      px="$2"
      borderRadius="$2"
      borderWidth={1}
      borderColor={isSelected ? '$iconActive' : '$borderSubdued'}
      opacity={disabled ? 0.5 : undefined}
      userSelect="none"
      hitSlop={{ top: 4, bottom: 4 }}
      focusVisibleStyle={listItemPressStyle.focusVisibleStyle}
      {...(!isSelected && !disabled && listItemPressStyle)}
      {...settings}
    >
      {isAllNetworks && <Icon name="AllNetworksSolid" size="$5" color="$iconActive" flexShrink={0} />}
      {!isAllNetworks && Boolean(networkImageUri) && (
        <Image src={networkImageUri} size="$5" borderRadius="$full" />
      )}
      {Boolean(networkName) && (
        <SizableText
          size="$bodyMdMedium"
          color={isSelected ? '$text' : '$textSubdued'}
          numberOfLines={1}
          flexShrink={1}
          userSelect="none"
        >
          {networkName}
        </SizableText>
      )}
    </XStack>
  )
  if (!tooltipContent) return chip
  return <Tooltip placement="top" renderTrigger={chip} renderContent={tooltipContent} />
}
