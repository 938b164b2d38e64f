import { focusRing } from '../button/buttonVariants'
import { Icon } from '../icons/Icon'
import type { IconName } from '../icons/findDrawing'
import type { StackProps } from '../primitives/createStack'
import { Stack } from '../primitives/stacks'
import type { SizeToken } from '../style/sizeTokens'
import { getTokenValue } from '../style/getTokenValue'
import { slopFor } from './hitSlop'

type InteractiveIconProps = Omit<StackProps, 'children' | 'title'> & {
  icon: IconName
  size?: SizeToken
  /** What it does, for those who can't see the icon. */
  title?: string
}

/** A small icon to press, for places inside of texts and rows. */
export function InteractiveIcon({ icon, size = '$4', title, ...props }: InteractiveIconProps) {
  return (
    <Stack
      role="button"
      aria-label={title}
      group
      width={size}
      height={size}
      borderRadius="$1"
      hitSlop={slopFor(getTokenValue(size))}
      focusVisibleStyle={focusRing}
      {...props}
    >
      <Icon name={icon} size={size} color="$iconSubdued" groupHoverStyle={{ color: '$iconHover' }} />
    </Stack>
  )
}
