/*
 * Turns a title id and an error of any kind into a critical alert. The retry props go on to
 * RetryAlert as they are, so the caller keeps the state of the retry.
 */
import { useIntl } from 'react-intl'
import { RetryAlert } from '@kit/components/RetryAlert/RetryAlert'
import { getErrorText } from '@shared/errors/getErrorText'
import type { ETranslations } from '@shared/locale/ETranslations'

/** Something could not be loaded. */
export function FailureNotice({
  title,
  error,
  ...retry
}: {
  title: ETranslations
  error: unknown
  onRetry: () => unknown
  isRetrying?: boolean
}) {
  const { formatMessage } = useIntl()
  return (
    <RetryAlert
      type="critical"
      icon="ErrorOutline"
      title={formatMessage({ id: title })}
      description={getErrorText(error)}
      asksAgain
      {...retry}
    />
  )
}
