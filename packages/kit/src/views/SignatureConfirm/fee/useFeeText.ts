import { useCurrencySymbol } from '@kit/hooks/useCurrencySymbol'
import { numberFormat } from '@shared/numbers/numberFormat'

type Fee = { totalNativeForDisplay?: string; totalFiatForDisplay?: string; symbol?: string }

/** Writes what a fee comes to, in coins and, where the price of the coin is known, in the user's currency. */
export function useFeeText() {
  const currency = useCurrencySymbol()
  return ({ totalNativeForDisplay = '', totalFiatForDisplay = '', symbol }: Fee) => ({
    coins: numberFormat(totalNativeForDisplay, {
      formatter: 'balance',
      formatterOptions: { tokenSymbol: symbol, keepLeadingZero: true },
    }),
    value:
      Number(totalFiatForDisplay) > 0
        ? numberFormat(totalFiatForDisplay, { formatter: 'value', formatterOptions: { currency } })
        : undefined,
  })
}
