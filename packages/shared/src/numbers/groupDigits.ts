import { formatLocalNumber } from './formatLocalNumber'
import { toDecimal } from './toDecimal'

/** A number with as many decimals as it has, also zeros: prices that change in place keep their width. */
export const groupDigits = (number: string): string =>
  toDecimal(number).isFinite()
    ? formatLocalNumber(number, { digits: number.split('.')[1]?.length ?? 0 }).value
    : number
