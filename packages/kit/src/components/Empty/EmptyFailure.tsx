import { useIntl } from 'react-intl'
import { Empty, type EmptyProps } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'

type EmptyFailureProps = Omit<EmptyProps, 'icon' | 'button' | 'buttonProps'> & { onRetry: () => unknown }

/** For what went wrong in the app itself. */
export function EmptyFailure({ onRetry, ...props }: EmptyFailureProps) {
  const { formatMessage } = useIntl()
  return (
    <Empty
      icon="ErrorOutline"
      title={formatMessage({ id: ETranslations.global_an_error_occurred })}
      buttonProps={{ children: formatMessage({ id: ETranslations.global_retry }), onPress: () => onRetry() }}
      {...props}
    />
  )
}
