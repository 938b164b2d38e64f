/*
 * Draws one add-on as an icon with a label, a spinner, or content from the caller. Whether it is a
 * button follows from onPress: without it there is no button role, no hover or press style, and no
 * disabled state on the box. A tooltip, where given, wraps the finished item.
 */
import type { ReactNode, Ref } from 'react'
import type { View } from 'react-native'
import { Tooltip, type TooltipProps } from '../actions/Tooltip'
import { Icon } from '../icons/Icon'
import type { IconName } from '../icons/findDrawing'
import type { StackProps } from '../primitives/createStack'
import { SizableText } from '../primitives/SizableText'
import { Spinner } from '../primitives/Spinner'
import { Stack, XStack } from '../primitives/stacks'
import type { ColorValue } from '../style/settings'
import { getSharedInputStyles, type InputSize } from './getSharedInputStyles'

export type InputAddOnProps = Omit<StackProps, 'children' | 'ref'> & {
  label?: string
  size?: InputSize
  /**
   * Puts a spinner in the place of the icon and stops presses. With `renderContent` there is no
   * spinner, but presses are stopped all the same.
   */
  loading?: boolean
  iconName?: IconName
  iconColor?: ColorValue
  error?: boolean
  /** Takes the place of icon and label. */
  renderContent?: ReactNode
  tooltipProps?: Omit<TooltipProps, 'renderTrigger'>
}

/** Stands beside the text of an input: a unit, a button, or what the caller draws. */
export function InputAddOnItem({
  label,
  size,
  loading = false,
  iconName,
  iconColor = '$icon',
  disabled = false,
  error,
  renderContent,
  tooltipProps,
  onPress,
  ref,
  ...props
}: InputAddOnProps & { ref?: Ref<View> }) {
  const isSmall = size === 'small'
  // Only the focus style is taken from the shared look, so no size is passed.
  const { focusVisibleStyle } = getSharedInputStyles({ disabled, error })
  // Applied only while a press can be answered. The outline is drawn inward, because the frame of
  // the input cuts off what reaches beyond it.
  const pressable = {
    role: 'button',
    userSelect: 'none',
    hitSlop: { top: 4, bottom: 4, left: 2, right: 2 },
    hoverStyle: { bg: '$bgHover' },
    pressStyle: { bg: '$bgActive' },
    focusVisibleStyle: { ...focusVisibleStyle, outlineOffset: -2 },
  } as const

  // The caller's settings can replace the role and styles above them, but not onPress and
  // disabled, which come last.
  const item = (
    <XStack
      ref={ref}
      alignItems="center"
      justifyContent="center"
      px={size === 'large' ? '$2.5' : '$2'}
      flex={tooltipProps ? 1 : undefined}
      {...(onPress && !disabled && !loading ? pressable : undefined)}
      {...props}
      onPress={onPress}
      disabled={onPress && (disabled || loading)}
    >
      {renderContent ?? (
        <>
          {loading ? (
            <Stack p={isSmall ? 0 : '$0.5'}>
              <Spinner />
            </Stack>
          ) : (
            iconName && <Icon name={iconName} color={iconColor} size={isSmall ? '$5' : '$6'} />
          )}
          {label && (
            <SizableText
              size={isSmall ? '$bodyMd' : '$bodyLg'}
              color={disabled ? '$textDisabled' : '$textSubdued'}
              ml={iconName ? '$2' : 0}
            >
              {label}
            </SizableText>
          )}
        </>
      )}
    </XStack>
  )
  return tooltipProps ? <Tooltip {...tooltipProps} renderTrigger={item} /> : item
}
