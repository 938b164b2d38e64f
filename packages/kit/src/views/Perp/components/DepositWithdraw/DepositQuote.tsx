/*
 * Shows what a swapped deposit is expected to bring and the least it may bring, both in dollars,
 * with skeletons until a quote is there. The form works out `least` and passes it in, so the
 * figure shown is the same one it measures against the minimum deposit.
 */
import { BigNumber } from 'bignumber.js'
import { useIntl } from 'react-intl'
import { Skeleton, YStack } from '@components/index'
import { PreSwapInfoItem } from '@kit/components/InfoItem/PreSwapInfoItem'
import { USDC_TOKEN_INFO } from '@shared/constants/perps'
import { ETranslations } from '@shared/locale/ETranslations'
import { numberFormat } from '@shared/numbers/numberFormat'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { SwapQuoteResult } from '@shared/types/swapQuoteResult'

/** Never more than there will be. */
const writeDollars = (amount = '') => {
  // Ordinary rounding would turn 12.349 into 12.35; cutting it gives 12.34. toFixed without an
  // argument writes plain digits, without an exponent.
  const cents = toDecimal(amount).decimalPlaces(2, BigNumber.ROUND_DOWN).toFixed()
  return `${numberFormat(cents, { formatter: 'value' })} ${USDC_TOKEN_INFO.symbol}`
}

/** What will arrive for a token that is swapped first, and the `least` that may. */
export function DepositQuote({ quote, least }: { quote: SwapQuoteResult | undefined; least?: string }) {
  const { formatMessage } = useIntl()
  return (
    <YStack>
      <PreSwapInfoItem
        title={formatMessage({ id: ETranslations.swap_page_receive })}
        value={quote ? writeDollars(quote.toAmount) : <Skeleton width="$20" height="$5" />}
      />
      <PreSwapInfoItem
        title={formatMessage({ id: ETranslations.swap_page_minimum_received })}
        value={quote ? writeDollars(least) : <Skeleton width="$20" height="$5" />}
      />
    </YStack>
  )
}
