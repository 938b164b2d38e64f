/*
 * Lists the terms of a product as rows, each left out when its value is missing. The rate and the
 * token come from the page that the form has loaded, while the limits are handed in, because a
 * deposit and a withdrawal have different ones.
 */
import { useIntl } from 'react-intl'
import { ETranslations } from '@shared/locale/ETranslations'
import { writeTokenAmount } from '@shared/tokens/writeTokenAmount'
import type { EarnManagePage } from '@shared/types/earn'
import { AprText } from '../../Earn/components/AprText'
import { EarnText } from '../components/EarnText'
import { CalculationList } from './CalculationList'

const { Item } = CalculationList

/** What holds for every amount: the yearly rate, the limits, and when the money can come back. */
export function ProductTerms({
  page: { rate, unstakingPeriod, token },
  period = unstakingPeriod,
  minAmount,
  maxAmount,
}: {
  page: EarnManagePage
  /** When the money can come back. */
  period?: EarnManagePage['unstakingPeriod']
  /**
   * Token units, as is the maximum. A '0' is a non-empty string and still gets its row; undefined
   * and an empty string don't.
   */
  minAmount?: string
  maxAmount?: string
}) {
  const { formatMessage } = useIntl()
  // The const assertion keeps each entry a pair of text and amount. Without it, both would merge
  // into one union type, and the id would no longer fit formatMessage.
  const limits = [
    [ETranslations.earn_min_amount, minAmount],
    [ETranslations.earn_max_amount, maxAmount],
  ] as const
  return (
    <>
      {rate && (
        <Item>
          <Item.Label>{formatMessage({ id: ETranslations.earn_yearly_rate })}</Item.Label>
          <AprText asset={rate} size="$bodyMdMedium" />
        </Item>
      )}
      {period && (
        <Item>
          <Item.Label>{formatMessage({ id: ETranslations.earn_back_after })}</Item.Label>
          <EarnText text={period} size="$bodyMdMedium" textAlign="right" flexShrink={1} />
        </Item>
      )}
      {limits.map(
        ([id, amount]) =>
          amount && (
            <Item key={id}>
              <Item.Label>{formatMessage({ id })}</Item.Label>
              <Item.Value size="$bodyMdMedium">
                {writeTokenAmount({ amount, symbol: token.info.symbol })}
              </Item.Value>
            </Item>
          ),
      )}
    </>
  )
}
