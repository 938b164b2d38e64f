import { Icon } from '../icons/Icon'
import type { IconName } from '../icons/findDrawing'
import type { StackProps } from '../primitives/createStack'
import { Spinner } from '../primitives/Spinner'
import { Stack } from '../primitives/stacks'
import type { ColorValue, SizeValue } from '../style/settings'
import type { SizeToken } from '../style/sizeTokens'
import { buttonVariants, focusRing, type ButtonVariant } from './buttonVariants'
import { useSharedPress, type SharedPressProps } from './useSharedPress'

type IconButtonSize = 'small' | 'medium' | 'large'

export type IconButtonProps = Omit<StackProps, 'children' | 'title' | keyof SharedPressProps> &
  SharedPressProps & {
    icon: IconName
    /** What it does, for those who can't see the icon or don't know it. */
    title: string
    variant?: ButtonVariant
    size?: IconButtonSize
    iconSize?: SizeValue
    iconColor?: ColorValue
    loading?: boolean
  }

const sizes: Record<IconButtonSize, { side: number; slop: number; icon: SizeToken }> = {
  small: { side: 32, slop: 6, icon: '$5' },
  medium: { side: 40, slop: 2, icon: '$6' },
  large: { side: 48, slop: 0, icon: '$6' },
}

export function IconButton(props: IconButtonProps) {
  const {
    icon,
    title,
    variant = 'secondary',
    size = 'medium',
    iconSize,
    iconColor,
    loading = false,
    disabled = false,
    onPress,
    onPressDebounce,
    onLongPress,
    stopPropagation,
    trackID,
    testID,
    ...settings
  } = props
  const look = buttonVariants[variant]
  const { side, slop, icon: ownIconSize } = sizes[size]
  const press = useSharedPress({ onPress, onPressDebounce, onLongPress, stopPropagation, trackID, testID })
  const color = iconColor ?? look.icon

  return (
    <Stack
      role="button"
      testID={testID}
      title={title}
      aria-label={title}
      alignItems="center"
      justifyContent="center"
      width={side}
      height={side}
      borderRadius="$full"
      hitSlop={slop || undefined}
      {...look.box}
      focusVisibleStyle={focusRing}
      opacity={disabled ? 0.45 : undefined}
      cursor={disabled || loading ? 'not-allowed' : undefined}
      {...settings}
      {...press}
      disabled={disabled || loading}
      aria-busy={loading}
    >
      {loading ? (
        <Spinner color={color} />
      ) : (
        <Icon name={icon} size={iconSize ?? ownIconSize} color={color} />
      )}
    </Stack>
  )
}
