import type { BigNumber } from 'bignumber.js'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { CurrencyRate } from '@shared/types/currencyRate'

type Conversion = { amount: BigNumber.Value; source?: CurrencyRate; target?: CurrencyRate }

/** Nothing while a rate is missing, or for what is no amount. */
export function convertCurrency({ amount, source, target }: Conversion): string | undefined {
  if (!source || !target) return undefined
  const converted = toDecimal(amount).times(toDecimal(target.value)).div(toDecimal(source.value))
  return converted.isFinite() ? converted.toFixed() : undefined
}
