import { cutBalance } from './cutBalance'
import { writeBalance } from './writeBalance'

/** As `writeBalance`, but rounded down: nobody gets more than they were told. */
export const writeReceived = (amount: string): string => writeBalance(cutBalance(amount))
