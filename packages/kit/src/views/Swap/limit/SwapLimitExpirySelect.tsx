/*
 * Lets the user pick an order's expiry. It keeps no state: the choices, the current one and the
 * callback come from the parent and go on to LimitSelectRow with a translated title.
 */
import { memo } from 'react'
import { useIntl } from 'react-intl'
import { ETranslations } from '@shared/locale/ETranslations'
import type { LimitChoice } from './limitChoices'
import { LimitSelectRow } from './LimitSelectRow'

type SwapLimitExpirySelectProps = {
  selectItems: LimitChoice[]
  /**
   * May be undefined; the row is also given a fallback text, 7 and the translated word for days.
   */
  currentSelectExpiryValue?: LimitChoice
  onSelectExpiryValue: (item: LimitChoice) => void
}

/** How long the order waits for its price. */
function SwapLimitExpirySelect(props: SwapLimitExpirySelectProps) {
  const { formatMessage } = useIntl()
  return (
    <LimitSelectRow
      title={formatMessage({ id: ETranslations.Limit_info_order_expires })}
      items={props.selectItems}
      current={props.currentSelectExpiryValue}
      fallback={`7 ${formatMessage({ id: ETranslations.Limit_expire_days })}`}
      onSelect={props.onSelectExpiryValue}
    />
  )
}

export default memo(SwapLimitExpirySelect)
