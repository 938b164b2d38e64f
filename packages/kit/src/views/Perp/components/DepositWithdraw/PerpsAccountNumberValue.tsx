import {
  usePerpsAccountLoadingInfoAtom,
  usePerpsActiveAccountAtom,
  usePerpsActiveAccountStatusAtom,
  usePerpsActiveAccountSummaryAtom,
} from '@background/states/atoms'
import { SizableText, Skeleton, type SizableTextProps } from '@components/index'
import { NumberSizeableTextWrapper } from '@kit/components/NumberSizeableTextWrapper/NumberSizeableTextWrapper'

/** A sum of money in the trading account that is chosen. */
export function PerpsAccountNumberValue({
  value,
  skeletonWidth = 60,
  textSize = '$bodySmMedium',
}: {
  value: string | number
  skeletonWidth?: number
  textSize?: SizableTextProps['size']
}) {
  const [{ selectAccountLoading }] = usePerpsAccountLoadingInfoAtom()
  const [{ accountNotSupport }] = usePerpsActiveAccountStatusAtom()
  const [{ accountAddress }] = usePerpsActiveAccountAtom()
  const [summary] = usePerpsActiveAccountSummaryAtom()
  if (selectAccountLoading) return <Skeleton width={skeletonWidth} height={16} />
  if (!summary || accountNotSupport || !accountAddress) {
    return (
      <SizableText size={textSize} color="$textSubdued">
        N/A
      </SizableText>
    )
  }
  return (
    <NumberSizeableTextWrapper
      hideValue
      size={textSize}
      formatter="value"
      formatterOptions={{ currency: '$' }}
    >
      {value}
    </NumberSizeableTextWrapper>
  )
}
