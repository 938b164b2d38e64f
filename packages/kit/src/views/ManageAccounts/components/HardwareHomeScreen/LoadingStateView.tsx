import { useIntl } from 'react-intl'
import { Alert, Spinner } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'

export function LoadingStateView({
  isLoading,
  errorMessage,
  onRetry,
}: {
  isLoading: boolean
  errorMessage?: string
  onRetry: () => void
}) {
  const { formatMessage } = useIntl()
  if (isLoading) return <Spinner mt="$16" alignSelf="center" />
  if (!errorMessage) return null
  return (
    <Alert
      type="critical"
      icon="ErrorOutline"
      title={errorMessage}
      action={{ primary: formatMessage({ id: ETranslations.global_retry }), onPrimaryPress: onRetry }}
    />
  )
}
