/*
 * Puts the formatters in one table, from which numberFormat picks one by its key.
 */
import { formatBalance, formatPayment } from './formatBalance'
import { formatMarketCap } from './formatMarketCap'
import { formatPrice } from './formatPrice'
import { formatPriceChange } from './formatPriceChange'
import { formatValue } from './formatValue'

/** By the names that screens use. */
export const NUMBER_FORMATTER = {
  balance: formatBalance,
  payment: formatPayment,
  price: formatPrice,
  priceChange: formatPriceChange,
  value: formatValue,
  marketCap: formatMarketCap,
}

/**
 * Follows from the table, so a new entry there is a valid name at once.
 */
export type NumberFormatterName = keyof typeof NUMBER_FORMATTER
