import { useIntl } from 'react-intl'
import { Alert } from '@components/index'
import { getErrorText } from '@shared/errors/getErrorText'
import { ETranslations } from '@shared/locale/ETranslations'

/** Something could not be loaded. */
export function FailureNotice({
  title,
  error,
  onRetry,
}: {
  title: ETranslations
  error: unknown
  onRetry: () => unknown
}) {
  const { formatMessage } = useIntl()
  return (
    <Alert
      type="critical"
      icon="ErrorOutline"
      title={formatMessage({ id: title })}
      description={getErrorText(error)}
      action={{ primary: formatMessage({ id: ETranslations.global_retry }), onPrimaryPress: onRetry }}
    />
  )
}
