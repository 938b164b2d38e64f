import { Icon, XStack, type StackProps } from '@components/index'
import { Amount } from './Amount'
import type { PositionRowProps } from './PositionRowProps'

type PositionSizeProps = Pick<
  PositionRowProps,
  'assetInfo' | 'sizeInfo' | 'isSizeViewChange' | 'onSizeViewChange'
>

/** In coins; a press shows all sizes in dollars. */
export const PositionSize = ({
  assetInfo,
  sizeInfo,
  isSizeViewChange,
  onSizeViewChange,
  ...props
}: PositionSizeProps & StackProps) => (
  <XStack
    role="button"
    alignItems="center"
    gap="$0.5"
    hitSlop={12}
    maxWidth="100%"
    onPress={onSizeViewChange}
    {...props}
  >
    <Amount flexShrink={1}>
      {isSizeViewChange ? sizeInfo.valueFormatted : `${sizeInfo.sizeFormatted} ${assetInfo.assetSymbol}`}
    </Amount>
    <Icon name="ChevronGrabberVerOutline" size="$4" color="$iconSubdued" />
  </XStack>
)
