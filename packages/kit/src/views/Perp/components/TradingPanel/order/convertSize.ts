import type { BigNumber } from 'bignumber.js'
import type { SizeInputUnit } from '@kit/states/jotai/contexts/perps'
import { toDecimal } from '@shared/numbers/toDecimal'

/** The same size in another unit. Nothing where it can't be told, such as without a price. */
export function convertSize({
  amount,
  from,
  to,
  price,
  leverage,
}: {
  amount: BigNumber.Value
  from: SizeInputUnit
  to: SizeInputUnit
  price: BigNumber
  leverage: number
}): BigNumber | undefined {
  const number = toDecimal(amount)
  const dollars = { token: price, usd: toDecimal(1), margin: toDecimal(leverage) }
  const converted = from === to ? number : number.times(dollars[from]).div(dollars[to])
  return converted.isFinite() && converted.gte(0) ? converted : undefined
}
