/*
 * Lets the user choose between a market and a limit order. It keeps no choice of its own: `value`
 * comes from the caller, and a new pick only shows once `onChange` has led to a new `value`.
 */
import { useIntl } from 'react-intl'
import { Select } from '@components/index'
import type { TradingForm } from '@kit/states/jotai/contexts/perps'
import { ETranslations } from '@shared/locale/ETranslations'
import { PanelField } from '../../modals/PanelField'

export function OrderTypeSelector({
  value,
  onChange,
  disabled = false,
  isMobile = false,
}: {
  value: TradingForm['type']
  onChange: (type: TradingForm['type']) => void
  disabled?: boolean
  isMobile?: boolean
}) {
  const { formatMessage } = useIntl()
  const title = formatMessage({ id: ETranslations.perp_trade_order_type })
  // The labels are translated, but the values are the form's own words. `draftOrder` compares with
  // 'limit', so they have to match the type exactly.
  return (
    <Select
      title={title}
      items={[
        { label: formatMessage({ id: ETranslations.perp_trade_market }), value: 'market' },
        { label: formatMessage({ id: ETranslations.perp_trade_limit }), value: 'limit' },
      ]}
      value={value}
      onChange={onChange}
      disabled={disabled}
      placement="bottom-start"
      renderTrigger={({ label, onPress }) => (
        <PanelField label={title} hasChevron isMobile={isMobile} disabled={disabled} onPress={onPress}>
          {label}
        </PanelField>
      )}
    />
  )
}
