/*
 * Shows what the server has worked out for one order as rows in a list. The confirmation and the
 * fee reach it separately and either can be missing, which only leaves out the rows that need it.
 * Received amounts and rewards go through ServerRow with the server's own texts, while the fee row
 * is built here and carries the payback time as its tooltip.
 */
import { BigNumber } from 'bignumber.js'
import { useIntl } from 'react-intl'
import { NumberSizeableText } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { groupDigits } from '@shared/numbers/groupDigits'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { EarnTransactionConfirmation } from '@shared/types/earn'
import { EarnText } from '../components/EarnText'
import { CalculationList } from './CalculationList'
import type { useOrderFigures } from './useOrderFigures'

type Row = NonNullable<EarnTransactionConfirmation['receive']>

/**
 * A tooltip of a type other than 'text' is dropped, and the label then has none.
 */
const ServerRow = ({ title, description, tooltip }: Row) => (
  <CalculationList.Item>
    <CalculationList.Item.Label tooltip={tooltip?.type === 'text' ? tooltip.data.title?.text : undefined}>
      {title.text}
    </CalculationList.Item.Label>
    <EarnText text={description} size="$bodyMdMedium" textAlign="right" flexShrink={1} />
  </CalculationList.Item>
)

/** What an amount brings, and what it costs to order it. */
export function OrderSummary({
  figures: { confirmation, fee },
  dailyEarnings,
  currency,
}: {
  figures: Pick<ReturnType<typeof useOrderFigures>, 'confirmation' | 'fee'>
  /** What the amount earns a day, in that currency. */
  dailyEarnings?: BigNumber
  currency: string
}) {
  const { formatMessage } = useIntl()
  const { receive, rewards = [] } = confirmation ?? {}
  // Days until the earnings have paid for the fee, rounded up: a fee of 1 at 0.3 a day gives 3.33,
  // so 4. Both have to be in the same currency. Earnings of zero are still an object and pass the
  // check, but dividing by them gives no finite number, so the tooltip stays away.
  const days =
    dailyEarnings && toDecimal(fee?.feeFiatValue).div(dailyEarnings).integerValue(BigNumber.ROUND_UP)
  return (
    <>
      {receive && <ServerRow {...receive} />}
      {rewards.map((reward) => (
        <ServerRow key={reward.title.text} {...reward} />
      ))}
      {fee?.feeFiatValue && (
        <CalculationList.Item>
          <CalculationList.Item.Label
            tooltip={
              days?.isFinite()
                ? formatMessage({ id: ETranslations.earn_fee_days }, { days: groupDigits(days.toFixed(0)) })
                : undefined
            }
          >
            {formatMessage({ id: ETranslations.swap_history_detail_network_fee })}
          </CalculationList.Item.Label>
          <NumberSizeableText size="$bodyMdMedium" formatter="value" formatterOptions={{ currency }}>
            {fee.feeFiatValue}
          </NumberSizeableText>
        </CalculationList.Item>
      )}
    </>
  )
}
