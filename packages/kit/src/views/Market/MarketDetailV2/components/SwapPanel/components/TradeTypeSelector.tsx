import { useIntl } from 'react-intl'
import { SegmentControl, SizableText } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { ESwapDirection } from '../hooks/useTradeType'

const directions = [
  { value: ESwapDirection.BUY, id: ETranslations.global_buy, color: '$textSuccess' },
  { value: ESwapDirection.SELL, id: ETranslations.global_sell, color: '$textCritical' },
] as const

/** Buy or sell. */
export function TradeTypeSelector({
  value,
  onChange,
}: {
  value: ESwapDirection
  onChange: (direction: ESwapDirection) => void
}) {
  const { formatMessage } = useIntl()
  return (
    <SegmentControl
      fullWidth
      aria-label={formatMessage({ id: ETranslations.global_trade })}
      value={value}
      onChange={onChange}
      options={directions.map(({ id, color, ...direction }) => ({
        ...direction,
        label: (
          <SizableText size="$bodyMdMedium" color={direction.value === value ? color : '$textSubdued'}>
            {formatMessage({ id })}
          </SizableText>
        ),
      }))}
    />
  )
}
