/*
 * Draws one wordmark at a fixed size in a padded row, whose settings callers can override.
 */
import { Icon } from '../icons/Icon'
import type { StackProps } from '../primitives/createStack'
import { XStack } from '../primitives/stacks'

export const KelvraLogo = (props: StackProps) => (
  <XStack px="$4" py="$3" {...props}>
    <Icon name="KelvraTextIllus" width={101} height={28} color="$text" aria-label="Kelvra" />
  </XStack>
)
