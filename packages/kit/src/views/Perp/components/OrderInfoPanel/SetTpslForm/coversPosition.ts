import type { BigNumber } from 'bignumber.js'
import type { PerpsOpenOrder } from '@kit/states/jotai/contexts/perps'
import { toDecimal } from '@shared/numbers/toDecimal'

/** Size 0 is the whole position. `isPositionTpsl` doesn't tell: a trigger for a part may have it, too. */
export const coversPosition = ({ sz }: Pick<PerpsOpenOrder, 'sz'>, size: BigNumber): boolean =>
  toDecimal(sz).isZero() || size.lte(sz)
