/*
 * Draws one pressable row from an optional icon, a label and a dot. `selected` changes only the
 * colours; what a press does is left to the caller. The looks that a tab's options bring are split
 * off from the plain stack settings, and each goes to the part it belongs to.
 */
import { focusRing } from '../../button/buttonVariants'
import { useSharedPress } from '../../button/useSharedPress'
import { Icon } from '../../icons/Icon'
import type { IconName } from '../../icons/findDrawing'
import type { StackProps } from '../../primitives/createStack'
import { SizableText } from '../../primitives/SizableText'
import { Stack, XStack } from '../../primitives/stacks'
import type { TabItemLook } from './TabOptions'

/**
 * `children` is left out because the row builds its own content, and `onPress` because here it
 * takes no event.
 */
type DesktopTabItemProps = Omit<StackProps, 'children' | 'onPress'> &
  TabItemLook & {
    icon?: IconName
    label?: string
    selected?: boolean
    onPress?: () => void
  }

/** An entry of a bar beside the pages. */
export function DesktopTabItem(props: DesktopTabItemProps) {
  const { icon, label, selected = false, showDot = false, trackId, onPress, ...rest } = props
  // What remains in `settings` is spread over the row's defaults, then `tabBarStyle`, then
  // `tabBarItemStyle`, the later one winning. The icon and label styles reach only their own
  // parts.
  const { tabBarStyle, tabBarItemStyle, tabBarIconStyle, tabBarLabelStyle, ...settings } = rest
  // Spread last on the row, so no setting or style can replace the press handlers.
  const press = useSharedPress({ onPress, trackID: trackId })
  return (
    <XStack
      role="button"
      alignItems="center"
      gap="$2.5"
      minHeight={44}
      px="$3"
      borderRadius="$2"
      userSelect="none"
      bg={selected ? '$bgActive' : undefined}
      hoverStyle={{ bg: selected ? '$bgActive' : '$bgHover' }}
      pressStyle={{ bg: '$bgActive' }}
      focusVisibleStyle={focusRing}
      {...settings}
      {...tabBarStyle}
      {...tabBarItemStyle}
      {...press}
    >
      {icon && (
        <Stack {...tabBarIconStyle}>
          <Icon name={icon} size="$5" color={selected ? '$iconActive' : '$iconSubdued'} />
        </Stack>
      )}
      {label && (
        <SizableText
          size="$bodyMdMedium"
          numberOfLines={1}
          flex={1}
          color={selected ? '$text' : '$textSubdued'}
          {...tabBarLabelStyle}
        >
          {label}
        </SizableText>
      )}
      {showDot && <Stack width="$1.5" height="$1.5" borderRadius="$full" bg="$bgCriticalStrong" />}
    </XStack>
  )
}
