import { toDecimal } from './toDecimal'
import { writeBalance } from './writeBalance'

/** Units of one token for one of another. After a division, 2500 may be 2499.99…, which mustn't be cut to 2,499.9999. */
export const writeRate = (rate: string): string => writeBalance(toDecimal(rate).precision(15).toFixed())
