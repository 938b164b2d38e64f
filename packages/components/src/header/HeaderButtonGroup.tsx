/*
 * Lays header buttons out in a centred row; props spread last let a caller override its spacing or
 * test id.
 */
import type { StackProps } from '../primitives/createStack'
import { XStack } from '../primitives/stacks'

export const HeaderButtonGroup = (props: StackProps) => (
  <XStack alignItems="center" gap="$5" testID="Navigation-HeaderView-ButtonGroup" {...props} />
)
