import { focusRing } from '../button/buttonVariants'
import type { StackProps } from '../primitives/createStack'
import { Stack } from '../primitives/stacks'

export type PaginationItemProps = {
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
    role="button"
    aria-label={label}
    aria-current={activeDotStyle ? 'true' : undefined}
    p="$2"
    borderRadius="$full"
    hitSlop={{ top: 12, bottom: 12 }}
    hoverStyle={{ bg: '$bgHover' }}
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
