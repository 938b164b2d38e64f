/*
 * Draws a pressable field of the trading panel with its value and, if wanted, a chevron. It keeps
 * no state: the value comes in as children, and a press goes to the caller.
 */
import type { ReactNode } from 'react'
import { focusRing, Icon, SizableText, XStack } from '@components/index'

/** What of the panel opens a choice. */
export function PanelField({
  label,
  children,
  hasChevron = false,
  isMobile = false,
  disabled = false,
  onPress,
}: {
  /** What is chosen, where the value doesn't say it. */
  label: string
  /**
   * Should be a string, for only then is it part of the name a screen reader gets.
   */
  children: ReactNode
  hasChevron?: boolean
  /**
   * Makes the field share the row's width and raises it from 32 to 36. With 4 more above and
   * below, 44 can be touched.
   */
  isMobile?: boolean
  disabled?: boolean
  onPress: () => void
}) {
  return (
    <XStack
      role="button"
      aria-label={`${label}: ${typeof children === 'string' ? children : ''}`}
      flex={isMobile ? 1 : undefined}
      minHeight={isMobile ? 36 : 32}
      hitSlop={{ top: 4, bottom: 4 }}
      px="$2.5"
      gap="$1"
      alignItems="center"
      justifyContent="center"
      borderRadius="$2"
      bg="$bgStrong"
      hoverStyle={{ bg: '$bgStrongActive' }}
      pressStyle={{ bg: '$bgStrongActive' }}
      focusVisibleStyle={focusRing}
      disabled={disabled}
      onPress={onPress}
    >
      <SizableText
        size="$bodyMdMedium"
        color={disabled ? '$textDisabled' : '$text'}
        fontVariant="tabular-nums"
        numberOfLines={1}
      >
        {children}
      </SizableText>
      {hasChevron && <Icon name="ChevronDownSmallOutline" size="$4" color="$iconSubdued" />}
    </XStack>
  )
}
