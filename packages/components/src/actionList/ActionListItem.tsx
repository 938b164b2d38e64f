/*
 * Draws one row of an action list and handles its press. The handler goes through `useSharedPress`
 * along with the row's ids, and what comes back is spread after the caller's props, so it wins
 * where both set the same one. A row that is loading is disabled like any other disabled row, but
 * keeps its full opacity and shows a spinner.
 */
import { focusRing } from '../button/buttonVariants'
import { useSharedPress } from '../button/useSharedPress'
import { Icon } from '../icons/Icon'
import type { IconName } from '../icons/findDrawing'
import type { StackProps } from '../primitives/createStack'
import { SizableText } from '../primitives/SizableText'
import { Spinner } from '../primitives/Spinner'
import { XStack } from '../primitives/stacks'

export type ActionListItemProps = Omit<StackProps, 'children' | 'onPress'> & {
  label: string
  icon?: IconName
  /**
   * Its result is handed back to `useSharedPress`, so a promise isn't lost on the way.
   */
  onPress?: () => unknown
  /** Closes the list, before the action begins. */
  onClose?: () => unknown
  /**
   * Changes only the colours of the icon and the label, not how a press is handled.
   */
  destructive?: boolean
  isLoading?: boolean
  /** Shown where there is a keyboard. */
  shortcutKeys?: readonly string[]
  trackID?: string
}

export function ActionListItem({
  label,
  icon,
  onPress,
  onClose,
  destructive = false,
  isLoading = false,
  disabled = false,
  shortcutKeys,
  trackID,
  testID,
  ...props
}: ActionListItemProps) {
  const press = useSharedPress({
    trackID,
    testID,
    onPress: () => {
      // Not awaited, so a slow `onClose` doesn't delay the action. If it throws at once, the
      // action doesn't run.
      onClose?.()
      return onPress?.()
    },
  })
  return (
    <XStack
      role="button"
      testID={testID}
      alignItems="center"
      gap="$3"
      minHeight={44}
      px="$3"
      py="$2"
      mx="$2"
      borderRadius="$2"
      $md={{ minHeight: 48 }}
      opacity={disabled ? 0.45 : undefined}
      hoverStyle={{ bg: '$bgHover' }}
      pressStyle={{ bg: '$bgActive' }}
      focusVisibleStyle={{ ...focusRing, outlineOffset: -2 }}
      {...props}
      {...press}
      disabled={disabled || isLoading}
    >
      {icon && <Icon name={icon} size="$5" color={destructive ? '$iconCritical' : '$icon'} />}
      <SizableText
        flex={1}
        size="$bodyMdMedium"
        $md={{ size: '$bodyLg' }}
        color={destructive ? '$textCritical' : '$text'}
      >
        {label}
      </SizableText>
      {isLoading && <Spinner color="$iconSubdued" />}
      {shortcutKeys && (
        <SizableText size="$bodySm" color="$textSubdued" $md={{ display: 'none' }}>
          {shortcutKeys.join(' ')}
        </SizableText>
      )}
    </XStack>
  )
}
