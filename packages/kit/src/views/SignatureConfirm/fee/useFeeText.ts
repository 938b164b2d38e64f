import { useCurrencySymbol } from '@kit/hooks/useCurrencySymbol'
import { numberFormat } from '@shared/numbers/numberFormat'
import type { SendSelectedFeeInfo } from '@shared/types/sendSelectedFeeInfo'

type Fees = { feeInfos: SendSelectedFeeInfo[] } & Partial<SendSelectedFeeInfo>

/** Writes what fees come to, in coins and, where the price of the coin is known, in the user's currency. */
export function useFeeText() {
  const currency = useCurrencySymbol()
  return ({ feeInfos, totalNativeForDisplay = '', totalFiatForDisplay = '' }: Fees): string => {
    const coins = numberFormat(totalNativeForDisplay, {
      formatter: 'balance',
      formatterOptions: { tokenSymbol: feeInfos[0]?.feeInfo.common.nativeSymbol, keepLeadingZero: true },
    })
    if (!(Number(totalFiatForDisplay) > 0)) return coins
    return `${coins} (${numberFormat(totalFiatForDisplay, { formatter: 'value', formatterOptions: { currency } })})`
  }
}
