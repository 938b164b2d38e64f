import type { AccountTokenValue } from '@shared/types/serverToken'

/** Nobody knows what all of it is worth. Its value counts as 0, so that no sum with it is the whole. */
export const lacksPrice = ({
  balanceParsed,
  price,
  fiatValue,
  hasUnpricedPart = false,
}: AccountTokenValue): boolean =>
  hasUnpricedPart || (Number(balanceParsed) > 0 && !(Number(price) > 0) && !(Number(fiatValue) > 0))
