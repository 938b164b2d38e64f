import { useCurrencySymbol } from '@kit/hooks/useCurrencySymbol'
import { numberFormat } from '@shared/numbers/numberFormat'
import type { SendSelectedFeeInfo } from '@shared/types/sendSelectedFeeInfo'

type Fees = { feeInfos: SendSelectedFeeInfo[] } & Partial<SendSelectedFeeInfo>

/** Writes what fees come to, in coins and, where the price of the coin is known, in the user's currency. */
export function useFeeAmounts() {
  const currency = useCurrencySymbol()
  return ({ feeInfos, totalNativeForDisplay = '', totalFiatForDisplay = '' }: Fees) => ({
    coins: numberFormat(totalNativeForDisplay, {
      formatter: 'payment',
      formatterOptions: { tokenSymbol: feeInfos[0]?.feeInfo.common.nativeSymbol, keepLeadingZero: true },
    }),
    value:
      Number(totalFiatForDisplay) > 0
        ? numberFormat(totalFiatForDisplay, { formatter: 'value', formatterOptions: { currency } })
        : undefined,
  })
}
