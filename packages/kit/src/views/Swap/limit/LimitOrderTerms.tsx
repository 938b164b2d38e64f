import { useIntl } from 'react-intl'
import { useCurrencySymbol } from '@kit/hooks/useCurrencySymbol'
import { ETranslations } from '@shared/locale/ETranslations'
import { numberFormat } from '@shared/numbers/numberFormat'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { SwapQuoteResult } from '@shared/types/swapQuoteResult'
import type { SwapOrder } from '@kit/hooks/swap/build/SwapOrder'
import { SwapRateInfoItem } from '../providers/SwapRateInfoItem'
import { useIsSameCurrency } from '../review/useIsSameCurrency'
import { PreSwapInfoItem } from '@kit/components/InfoItem/PreSwapInfoItem'
import { describeLimitPrice } from './describeLimitPrice'
import { findChoice, listExpiries, listPartialFills } from './limitChoices'
import { LimitOrderCostDetail } from './LimitOrderCostDetail'

/** In the user's currency; nothing where a price isn't known. */
function findTotalCost(quote: SwapQuoteResult): string | undefined {
  const { networkCostBuyAmount, kelvraFeeExtraInfo, fromTokenInfo, toTokenInfo } = quote
  const { kelvraFeeAmount, kelvraFeeSymbol } = kelvraFeeExtraInfo ?? {}
  const feeToken = [toTokenInfo, fromTokenInfo].find(({ symbol }) => symbol === kelvraFeeSymbol)
  const worth = (amount = '0', price = '') =>
    toDecimal(amount).eq(0) ? toDecimal(0) : toDecimal(amount).times(toDecimal(price))
  const total = worth(networkCostBuyAmount, toTokenInfo.price).plus(worth(kelvraFeeAmount, feeToken?.price))
  return total.isFinite() ? total.toFixed() : undefined
}

/** What the user has set for a limit order, and what it costs. */
export function LimitOrderTerms({ order }: { order: SwapOrder }) {
  const { formatMessage } = useIntl()
  const currency = useCurrencySymbol()
  const { quote, expirationTime, limitPartiallyFillable } = order
  const total = useIsSameCurrency() ? findTotalCost(quote) : undefined
  const estimatedTotal =
    total === undefined ? '-' : numberFormat(total, { formatter: 'value', formatterOptions: { currency } })
  return (
    <>
      <PreSwapInfoItem
        title={formatMessage({ id: ETranslations.Limit_limit_price })}
        value={<SwapRateInfoItem isWhole textAlign="right" {...describeLimitPrice(order)} />}
      />
      <PreSwapInfoItem
        title={formatMessage({ id: ETranslations.Limit_info_order_expires })}
        value={findChoice(listExpiries(), String(expirationTime))?.label}
      />
      <PreSwapInfoItem
        title={formatMessage({ id: ETranslations.Limit_info_partial_fill })}
        value={findChoice(listPartialFills(), String(limitPartiallyFillable))?.label}
      />
      <PreSwapInfoItem
        title={formatMessage({ id: ETranslations.limit_est_fee })}
        value={estimatedTotal}
        popoverContent={<LimitOrderCostDetail quote={quote} estimatedTotal={estimatedTotal} />}
      />
    </>
  )
}
