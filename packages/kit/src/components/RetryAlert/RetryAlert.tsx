import { useIntl } from 'react-intl'
import { Alert, type AlertProps } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'

type RetryAlertProps = Omit<AlertProps, 'action'> & { onRetry: () => unknown; isRetrying?: boolean }

/** For what is missing or outdated in a page that has more to show. */
export function RetryAlert({ onRetry, isRetrying, ...props }: RetryAlertProps) {
  const { formatMessage } = useIntl()
  return (
    <Alert
      type="warning"
      icon="CloudOffOutline"
      action={{
        primary: formatMessage({ id: ETranslations.global_retry }),
        onPrimaryPress: () => onRetry(),
        loading: isRetrying,
      }}
      {...props}
    />
  )
}
