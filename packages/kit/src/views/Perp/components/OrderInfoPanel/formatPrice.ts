import { formatWithPrecision, getValidPriceDecimals } from '@shared/perps/prices'

/** With as many decimals as the exchange takes in a price of its size. */
export const formatPrice = (price: string): string => formatWithPrecision(price, getValidPriceDecimals(price))
