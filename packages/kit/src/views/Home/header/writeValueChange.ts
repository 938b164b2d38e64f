import type { BigNumber } from 'bignumber.js'
import { numberFormat } from '@shared/numbers/numberFormat'

const signOf = (amount: BigNumber) => (amount.lt(0) ? '-' : '+')

/** With its sign, which amounts of money don't have otherwise. */
export const writeValueChange = ({ amount, currency }: { amount: BigNumber; currency: string }): string =>
  numberFormat(amount.abs().toFixed(), {
    formatter: 'value',
    formatterOptions: { currency: amount.isZero() ? currency : `${signOf(amount)}${currency}` },
  })
