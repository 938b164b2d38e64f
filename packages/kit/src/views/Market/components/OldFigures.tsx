import { useIntl } from 'react-intl'
import { Alert } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'

/** Says that the figures below are those of a while ago, since no newer ones came. */
export function OldFigures({ onRetry }: { onRetry: () => unknown }) {
  const { formatMessage } = useIntl()
  return (
    <Alert
      fullBleed
      type="warning"
      icon="CloudOffOutline"
      title={formatMessage({ id: ETranslations.market_old_figures })}
      action={{ primary: formatMessage({ id: ETranslations.global_retry }), onPrimaryPress: () => onRetry() }}
    />
  )
}
