import { useIntl } from 'react-intl'
import { Alert, useNetInfo } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'

/** Without the balance nothing can be sent. */
export function LoadFailure({ onRetry }: { onRetry: () => unknown }) {
  const { formatMessage } = useIntl()
  const isOnline = useNetInfo().isInternetReachable !== false
  return (
    <Alert
      type="critical"
      icon={isOnline ? 'ErrorOutline' : 'CloudOffOutline'}
      title={formatMessage({
        id: isOnline ? ETranslations.send_balance_load_failed : ETranslations.feedback_you_are_offline,
      })}
      action={{ primary: formatMessage({ id: ETranslations.global_retry }), onPrimaryPress: onRetry }}
    />
  )
}
