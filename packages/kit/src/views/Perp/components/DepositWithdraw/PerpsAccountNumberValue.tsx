/*
 * Shows a figure that the caller passes in, but only once the active account can have one. The
 * account atoms and the price connection decide between a skeleton, "N/A" and the number; the
 * summary is checked only for being there, and its contents aren't read.
 */
import {
  usePerpsAccountLoadingInfoAtom,
  usePerpsActiveAccountAtom,
  usePerpsActiveAccountStatusAtom,
  usePerpsActiveAccountSummaryAtom,
} from '@background/states/atoms'
import { SizableText, Skeleton, type SizableTextProps } from '@components/index'
import { NumberSizeableTextWrapper } from '@kit/components/NumberSizeableTextWrapper/NumberSizeableTextWrapper'
import { useIsPriceLost } from '../../hooks/useIsPriceLost'
import { describeGain, writeGain } from '../OrderInfoPanel/describeGain'

/** A sum of money in the trading account that is chosen. */
export function PerpsAccountNumberValue({
  value,
  skeletonWidth = 60,
  textSize = '$bodySmMedium',
  isGain = false,
}: {
  value: string | number
  skeletonWidth?: number
  textSize?: SizableTextProps['size']
  /** Won or lost, with its sign. */
  isGain?: boolean
}) {
  const [{ selectAccountLoading }] = usePerpsAccountLoadingInfoAtom()
  const [{ accountNotSupport }] = usePerpsActiveAccountStatusAtom()
  const [{ accountAddress }] = usePerpsActiveAccountAtom()
  const [summary] = usePerpsActiveAccountSummaryAtom()
  const isLost = useIsPriceLost()
  const hasAccount = accountAddress !== null && !accountNotSupport
  // With the prices lost, a missing summary isn't awaited any longer, so "N/A" replaces a skeleton
  // that might stay for good.
  const isComing = hasAccount && !summary && !isLost
  if (selectAccountLoading || isComing) return <Skeleton width={skeletonWidth} height={16} />
  // An unsupported account gets "N/A" even if a summary is present.
  if (!summary || !hasAccount) {
    return (
      <SizableText size={textSize} color="$textSubdued">
        N/A
      </SizableText>
    )
  }
  if (isGain) {
    // A gain brings its own sign and colour, so it is written out here instead of going through
    // the "$" formatter below.
    const gain = describeGain(value)
    return (
      <NumberSizeableTextWrapper hideValue size={textSize} color={gain.color}>
        {writeGain(gain)}
      </NumberSizeableTextWrapper>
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
