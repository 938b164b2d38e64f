/*
 * Lets the user pick whether an order may fill in parts. It keeps no state: the parent owns the
 * choice, and LimitSelectRow gets it along with the translated title.
 */
import { memo } from 'react'
import { useIntl } from 'react-intl'
import { ETranslations } from '@shared/locale/ETranslations'
import type { LimitChoice } from './limitChoices'
import { LimitSelectRow } from './LimitSelectRow'

type SwapLimitPartialFillSelectProps = {
  selectItems: LimitChoice[]
  /**
   * May be undefined; the row is also given the text for enabled partial fills as its fallback.
   */
  currentSelectPartiallyFillValue?: LimitChoice
  onSelectPartiallyFillValue: (item: LimitChoice) => void
}

/** Whether the order may fill in parts. */
function SwapLimitPartialFillSelect(props: SwapLimitPartialFillSelectProps) {
  const { formatMessage } = useIntl()
  return (
    <LimitSelectRow
      title={formatMessage({ id: ETranslations.Limit_info_partial_fill })}
      items={props.selectItems}
      current={props.currentSelectPartiallyFillValue}
      fallback={formatMessage({ id: ETranslations.Limit_info_partial_fill_enable })}
      onSelect={props.onSelectPartiallyFillValue}
    />
  )
}

export default memo(SwapLimitPartialFillSelect)
