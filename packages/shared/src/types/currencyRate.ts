export type CurrencyRate = {
  id: string
  /** The sign before an amount. */
  unit: string
  /** Units of this currency per US dollar. */
  value: string
}
