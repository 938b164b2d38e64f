import { toDecimal } from '@shared/numbers/toDecimal'

/** An allowance of 0 takes an approval back. */
export const isRevoke = ({ amount }: { amount: string }): boolean => toDecimal(amount).isZero()
