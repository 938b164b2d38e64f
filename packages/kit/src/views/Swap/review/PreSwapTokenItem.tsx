import { Icon, SizableText, Skeleton, XStack, YStack } from '@components/index'
import { Currency } from '@kit/components/Currency/Currency'
import { NumberSizeableTextWrapper } from '@kit/components/NumberSizeableTextWrapper/NumberSizeableTextWrapper'
import { useNetwork } from '@kit/hooks/useNetwork'
import { formatWholeAmount } from '@shared/numbers/formatWholeAmount'
import { toDecimal } from '@shared/numbers/toDecimal'
import { nameToken } from '@shared/tokens/nameToken'
import type { SwapToken } from '@shared/types/swapToken'
import { SwapTokenPicture } from '../tokens/SwapTokenPicture'
import { useIsSameCurrency } from './useIsSameCurrency'

type PreSwapTokenItemProps = {
  /** Which side it is. */
  label: string
  token?: SwapToken
  amount?: string
  loading?: boolean
  /** The amount is an estimate. Any other is agreed to, so that each digit counts. */
  isFloating?: boolean
}

/** What one side of the order comes to. */
export function PreSwapTokenItem({ label, token, amount = '0', loading, isFloating }: PreSwapTokenItemProps) {
  const symbol = (token && nameToken({ ...token, address: token.contractAddress })) || '-'
  const network = useNetwork({ networkId: token?.networkId })
  const isSameCurrency = useIsSameCurrency()
  const value = token?.price ? toDecimal(token.price).times(toDecimal(amount)).toFixed() : '0'
  return (
    <XStack alignItems="center" justifyContent="space-between" gap="$3">
      <YStack flex={1} minWidth={0} gap="$0.5">
        <SizableText size="$bodyMd" color="$textSubdued">
          {[label, network?.name].filter(Boolean).join(' · ')}
        </SizableText>
        {loading ? (
          <>
            <Skeleton width={180} height={36} />
            <Skeleton width={60} height={20} />
          </>
        ) : (
          <>
            <XStack alignItems="center" gap="$1">
              {isFloating && <Icon name="TildeOutline" size="$5" color="$iconSubdued" />}
              <NumberSizeableTextWrapper
                size="$headingXl"
                flexShrink={1}
                {...(isFloating && { formatter: 'balance', formatterOptions: { tokenSymbol: symbol } })}
              >
                {isFloating ? amount : `${formatWholeAmount(amount)} ${symbol}`}
              </NumberSizeableTextWrapper>
            </XStack>
            {token?.price && isSameCurrency && (
              <Currency size="$bodyMd" color="$textSubdued" numberOfLines={1}>
                {value}
              </Currency>
            )}
          </>
        )}
      </YStack>
      {token && <SwapTokenPicture token={token} size="lg" hasNetwork />}
    </XStack>
  )
}
