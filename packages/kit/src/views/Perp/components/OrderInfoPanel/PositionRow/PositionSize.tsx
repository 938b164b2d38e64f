import { Icon, XStack } from '@components/index'
import { Amount } from './Amount'

/** In coins or in dollars; a press changes that for all positions. */
export const PositionSize = ({
  onSizeViewChange,
  children,
}: {
  onSizeViewChange: () => void
  children: string
}) => (
  <XStack
    role="button"
    alignItems="center"
    gap="$0.5"
    hitSlop={12}
    maxWidth="100%"
    onPress={onSizeViewChange}
  >
    <Amount flexShrink={1}>{children}</Amount>
    <Icon name="ChevronGrabberVerOutline" size="$4" color="$iconSubdued" />
  </XStack>
)
