/*
 * Tells that the balance couldn't be loaded, or that the device is offline, and offers to retry.
 */
import { useIntl } from 'react-intl'
import { useNetInfo } from '@components/index'
import { RetryAlert } from '@kit/components/RetryAlert/RetryAlert'
import { ETranslations } from '@shared/locale/ETranslations'

/** Without the balance nothing can be sent. */
export function LoadFailure({ onRetry }: { onRetry: () => unknown }) {
  const { formatMessage } = useIntl()
  // Only a definite false counts as offline. While reachability is unknown, the failed load is
  // named instead.
  const isOnline = useNetInfo().isInternetReachable !== false
  return (
    <RetryAlert
      type="critical"
      icon={isOnline ? 'ErrorOutline' : 'CloudOffOutline'}
      title={formatMessage({
        id: isOnline ? ETranslations.send_balance_load_failed : ETranslations.feedback_you_are_offline,
      })}
      onRetry={onRetry}
    />
  )
}
