import { useIntl } from 'react-intl'
import { Empty } from '@components/index'
import type { LoadFailureProps } from '@shared/lazyLoad/LazyLoad'
import { ETranslations } from '@shared/locale/ETranslations'

export function PageLoadFailure({ onRetry }: LoadFailureProps) {
  const intl = useIntl()
  return (
    <Empty
      flex={1}
      bg="$bgApp"
      icon="CloudOffOutline"
      title={intl.formatMessage({ id: ETranslations.global_an_error_occurred })}
      description={intl.formatMessage({ id: ETranslations.global_network_error_help_text })}
      buttonProps={{
        children: intl.formatMessage({ id: ETranslations.global_retry }),
        onPress: onRetry,
      }}
    />
  )
}
