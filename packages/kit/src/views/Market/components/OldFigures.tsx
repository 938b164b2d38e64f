import { useIntl } from 'react-intl'
import { RetryAlert } from '@kit/components/RetryAlert/RetryAlert'
import { ETranslations } from '@shared/locale/ETranslations'

/** Says that the figures below are those of a while ago, since no newer ones came. */
export function OldFigures({ onRetry }: { onRetry: () => unknown }) {
  const { formatMessage } = useIntl()
  return (
    <RetryAlert fullBleed title={formatMessage({ id: ETranslations.market_old_figures })} onRetry={onRetry} />
  )
}
