import { SizableText, Skeleton } from '@components/index'
import { NumberSizeableTextWrapper } from '@kit/components/NumberSizeableTextWrapper/NumberSizeableTextWrapper'
import { cleanTokenSymbol } from '@shared/tokens/cleanTokenText'

/** What one token is worth in the other. */
export function RateDisplay({
  rate = 0,
  fromTokenSymbol = '',
  toTokenSymbol = '',
  loading,
}: {
  rate?: number
  fromTokenSymbol?: string
  toTokenSymbol?: string
  loading: boolean
}) {
  if (loading) return <Skeleton width="$32" height="$5" />
  return (
    <SizableText size="$bodyMd" color="$textSubdued" fontVariant="tabular-nums">
      {`1 ${cleanTokenSymbol(fromTokenSymbol) || '-'} = `}
      {rate ? (
        <NumberSizeableTextWrapper
          size="$bodyMd"
          color="$textSubdued"
          formatter="price"
          formatterOptions={{ tokenSymbol: cleanTokenSymbol(toTokenSymbol) }}
        >
          {rate}
        </NumberSizeableTextWrapper>
      ) : (
        '-'
      )}
    </SizableText>
  )
}
