import { useIntl } from 'react-intl'
import { NumberSizeableText } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import type { EarnTransactionConfirmation } from '@shared/types/earn'
import { EarnText } from '../components/EarnText'
import { CalculationList } from './CalculationList'
import type { useOrderFigures } from './useOrderFigures'

type Row = NonNullable<EarnTransactionConfirmation['receive']>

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
  currency,
}: {
  figures: Pick<ReturnType<typeof useOrderFigures>, 'confirmation' | 'fee'>
  currency: string
}) {
  const { formatMessage } = useIntl()
  const { receive, rewards = [] } = confirmation ?? {}
  return (
    <>
      {receive && <ServerRow {...receive} />}
      {rewards.map((reward) => (
        <ServerRow key={reward.title.text} {...reward} />
      ))}
      {fee?.feeFiatValue && (
        <CalculationList.Item>
          <CalculationList.Item.Label>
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
