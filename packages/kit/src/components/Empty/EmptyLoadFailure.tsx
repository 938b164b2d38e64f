import { useIntl } from 'react-intl'
import { Empty, type EmptyProps } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'

type EmptyLoadFailureProps = Omit<EmptyProps, 'icon' | 'button' | 'buttonProps'> & { onRetry: () => unknown }

/** For what the network hasn't answered. */
export function EmptyLoadFailure({ onRetry, ...props }: EmptyLoadFailureProps) {
  const { formatMessage } = useIntl()
  return (
    <Empty
      icon="CloudOffOutline"
      description={formatMessage({ id: ETranslations.global_network_error_help_text })}
      buttonProps={{ children: formatMessage({ id: ETranslations.global_retry }), onPress: () => onRetry() }}
      {...props}
    />
  )
}
