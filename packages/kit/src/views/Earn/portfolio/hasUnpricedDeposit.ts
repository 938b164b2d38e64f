import { toDecimal } from '@shared/numbers/toDecimal'
import type { EarnInvestmentDetail } from '@shared/types/earn'

/** Something is there, such as "1.5 ETH", and nobody knows what it is worth. */
export const hasUnpricedDeposit = ({ assets }: Pick<EarnInvestmentDetail, 'assets'>): boolean =>
  assets.some(
    ({ token, deposit }) => !toDecimal(token.price).gt(0) && /^\D*(?=\d)[0.,]*[1-9]/.test(deposit.title.text),
  )
