import { numberFormat } from './numberFormat'

/** A token amount within a text, with its unit, such as "2.5B". */
export const writeBalance = (amount: string): string =>
  numberFormat(amount, { formatter: 'balance', formatterOptions: { keepLeadingZero: true } })
