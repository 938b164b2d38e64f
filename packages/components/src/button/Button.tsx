import type { ReactNode } from 'react'
import { Icon } from '../icons/Icon'
import type { IconName } from '../icons/findDrawing'
import type { StackProps } from '../primitives/createStack'
import { SizableText } from '../primitives/SizableText'
import { Spinner } from '../primitives/Spinner'
import { Stack, XStack } from '../primitives/stacks'
import type { BoxSettings } from '../style/settings'
import type { SizeToken } from '../style/sizeTokens'
import type { TextSizeToken } from '../style/textTokens'
import { useWarnings } from '../warnings/WarningsProvider'
import { buttonVariants, focusRing, type ButtonVariant } from './buttonVariants'
import { useSharedPress, type SharedPressProps } from './useSharedPress'

type ButtonSize = 'small' | 'medium' | 'large'

export type ButtonProps = Omit<StackProps, 'children' | keyof SharedPressProps> &
  SharedPressProps & {
    variant?: ButtonVariant
    size?: ButtonSize
    icon?: IconName
    iconAfter?: IconName
    /** Takes no presses meanwhile, and keeps its width. */
    loading?: boolean
    /** False for children that aren't text. */
    childrenAsText?: boolean
    children?: ReactNode
  }

type ButtonMeasures = { box: BoxSettings; text: TextSizeToken; icon: SizeToken }

/** Those lower than 44 points take presses a little around them too. */
const sizes: Record<ButtonSize, ButtonMeasures> = {
  small: {
    box: { minHeight: 32, px: '$3', py: '$1.5', borderRadius: '$2', hitSlop: { top: 6, bottom: 6 } },
    text: '$bodyMdMedium',
    icon: '$4.5',
  },
  medium: {
    box: { minHeight: 40, px: '$4', py: '$2', borderRadius: '$2.5', hitSlop: { top: 2, bottom: 2 } },
    text: '$bodyMdMedium',
    icon: '$5',
  },
  large: {
    box: { minHeight: 50, px: '$5', py: '$3', borderRadius: '$3' },
    text: '$bodyLgMedium',
    icon: '$5',
  },
}

export function Button(props: ButtonProps) {
  const {
    variant = 'secondary',
    size = 'medium',
    icon,
    iconAfter,
    loading = false,
    childrenAsText = true,
    disabled = false,
    children,
    onPress,
    onPressDebounce,
    onLongPress,
    stopPropagation,
    trackID,
    testID,
    ...settings
  } = props
  const look = buttonVariants[variant]
  const measures = sizes[size]
  const press = useSharedPress({ onPress, onPressDebounce, onLongPress, stopPropagation, trackID, testID })
  const isOff = disabled || loading
  const warnings = useWarnings(size !== 'small' && (variant === 'primary' || variant === 'destructive'))

  return (
    <Stack
      role="button"
      aria-describedby={warnings}
      testID={testID}
      alignItems="center"
      justifyContent="center"
      {...measures.box}
      {...look.box}
      focusVisibleStyle={focusRing}
      opacity={disabled ? 0.45 : undefined}
      cursor={isOff ? 'not-allowed' : undefined}
      {...settings}
      {...press}
      disabled={isOff}
      aria-busy={loading}
    >
      <XStack alignItems="center" justifyContent="center" gap="$2" opacity={loading ? 0 : 1}>
        {icon && <Icon name={icon} size={measures.icon} color={look.icon} />}
        {childrenAsText && children != null ? (
          <SizableText
            size={measures.text}
            color={look.text}
            textAlign="center"
            flexShrink={1}
            // Beside another button, the one with the longer word gets the room.
            overflowWrap="break-word"
          >
            {children}
          </SizableText>
        ) : (
          children
        )}
        {iconAfter && <Icon name={iconAfter} size={measures.icon} color={look.icon} />}
      </XStack>
      {loading && <Spinner position="absolute" inset={0} color={look.icon} />}
    </Stack>
  )
}
