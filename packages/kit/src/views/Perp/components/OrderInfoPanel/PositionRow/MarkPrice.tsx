import { memo } from 'react'
import { SizableText, type SizableTextProps } from '@components/index'
import { usePerpsMidPrice } from '@kit/views/Perp/hooks/usePerpsMidPrice'
import { groupDigits } from '@shared/numbers/groupDigits'

/** The price of a coin now. Only it is drawn again when that changes; empty until it is known. */
export const MarkPrice = memo(function MarkPrice({ coin, ...props }: { coin: string } & SizableTextProps) {
  const { midFormattedByDecimals } = usePerpsMidPrice({ coin })
  return (
    <SizableText size="$bodyMd" fontVariant="tabular-nums" numberOfLines={1} {...props}>
      {midFormattedByDecimals && groupDigits(midFormattedByDecimals)}
    </SizableText>
  )
})
