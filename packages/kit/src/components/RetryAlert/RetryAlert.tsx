import { useIntl } from 'react-intl'
import { Alert, type AlertProps } from '@components/index'
import { useAskAgain } from '@kit/hooks/useAskAgain'
import { ETranslations } from '@shared/locale/ETranslations'

type RetryAlertProps = Omit<AlertProps, 'action'> & {
  onRetry: () => unknown
  isRetrying?: boolean
  /** Where nothing else asks again and again. `onRetry` has to ask and do nothing else: nobody may have pressed. */
  asksAgain?: boolean
}

/** For what is missing or outdated in a page that has more to show. */
export function RetryAlert({ onRetry, isRetrying, asksAgain = false, ...props }: RetryAlertProps) {
  const { formatMessage } = useIntl()
  useAskAgain(onRetry, asksAgain && !isRetrying ? 'failed' : 'there')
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
