import type { AccountTokenValue } from '@shared/types/serverToken'

/** Something is there, and nobody knows what any of it is worth: a sum of 0 would be wrong. */
export const hasNoPrices = (values: readonly AccountTokenValue[]): boolean =>
  values.some(({ balanceParsed }) => Number(balanceParsed) > 0) &&
  !values.some(({ price }) => Number(price) > 0)
