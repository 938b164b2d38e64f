import { numberFormat } from './numberFormat'

/** As `writeBalance`, but for what something costs: never less than it takes. */
export const writePayment = (amount: string): string =>
  numberFormat(amount, { formatter: 'payment', formatterOptions: { keepLeadingZero: true } })
