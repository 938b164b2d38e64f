/*
 * Shows a general error notice with a retry button; the cause isn't told, and what a retry does is
 * up to the caller.
 */
import { useIntl } from 'react-intl'
import { Empty } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'

export function LoadFailure({ onRetry }: { onRetry: () => unknown }) {
  const intl = useIntl()
  return (
    <Empty
      flex={1}
      icon="ErrorOutline"
      title={intl.formatMessage({ id: ETranslations.global_an_error_occurred })}
      buttonProps={{ children: intl.formatMessage({ id: ETranslations.global_retry }), onPress: onRetry }}
    />
  )
}
