import { useIntl } from 'react-intl'
import { Divider, SizableText, XStack, YStack } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { numberFormat } from '@shared/numbers/numberFormat'
import type { SwapQuoteResult } from '@shared/types/swapQuoteResult'

const write = (amount = '0', symbol = '') =>
  `${numberFormat(amount, { formatter: 'payment' })} ${symbol}`.trimEnd()

function Line({ id, value }: { id: ETranslations; value: string }) {
  const { formatMessage } = useIntl()
  return (
    <XStack justifyContent="space-between" gap="$3">
      <SizableText size="$bodyMd" color="$textSubdued" flexShrink={1}>
        {formatMessage({ id })}
      </SizableText>
      <SizableText size="$bodyMdMedium" textAlign="right" flexShrink={1}>
        {value}
      </SizableText>
    </XStack>
  )
}

/** What an order is expected to cost, part by part. */
export function LimitOrderCostDetail({
  quote: { networkCostBuyAmount, toTokenInfo, kelvraFeeExtraInfo },
  estimatedTotal,
}: {
  quote: SwapQuoteResult
  estimatedTotal: string
}) {
  const { kelvraFeeAmount, kelvraFeeSymbol } = kelvraFeeExtraInfo ?? {}
  return (
    <YStack gap="$3">
      <Line
        id={ETranslations.limit_order_info_network_cost}
        value={write(networkCostBuyAmount, toTokenInfo.symbol)}
      />
      <Line
        id={ETranslations.provider_ios_popover_kelvra_fee}
        value={write(kelvraFeeAmount, kelvraFeeSymbol)}
      />
      <Divider />
      <Line id={ETranslations.limit_est_fee} value={estimatedTotal} />
    </YStack>
  )
}
