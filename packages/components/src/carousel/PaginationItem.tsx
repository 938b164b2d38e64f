import { focusRing } from '../button/buttonVariants'
import type { StackProps } from '../primitives/createStack'
import { Stack } from '../primitives/stacks'

type PaginationItemProps = {
  /** Without it the dot only shows where one is. */
  onPress?: () => void
  dotStyle?: StackProps
  /** Of the slide that is shown. */
  activeDotStyle?: StackProps
  'aria-label'?: string
}

export const PaginationItem = ({
  onPress,
  dotStyle,
  activeDotStyle,
  'aria-label': label,
}: PaginationItemProps) => (
  <Stack
    role={onPress && 'button'}
    aria-label={onPress && label}
    aria-current={onPress && activeDotStyle ? 'true' : undefined}
    p="$2"
    borderRadius="$full"
    hoverStyle={onPress && { bg: '$bgHover' }}
    focusVisibleStyle={focusRing}
    onPress={onPress}
  >
    <Stack
      width="$1.5"
      height="$1.5"
      borderRadius="$full"
      bg="$neutral5"
      animation="quick"
      {...dotStyle}
      {...activeDotStyle}
    />
  </Stack>
)
