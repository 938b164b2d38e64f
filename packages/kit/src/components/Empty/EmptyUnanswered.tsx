import { useEffect } from 'react'
import { useIntl } from 'react-intl'
import { Empty, refreshNetInfo, type EmptyProps } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'

export type EmptyUnansweredProps = Omit<EmptyProps, 'icon' | 'button' | 'buttonProps'> & {
  onPressRetry: () => unknown
}

/** In the place of an answer that the network owes. */
export function EmptyUnanswered({ onPressRetry, ...props }: EmptyUnansweredProps) {
  const { formatMessage } = useIntl()
  // The next check may be a minute away, and nobody would hear that the connection is back if nobody knew it was gone.
  useEffect(() => void refreshNetInfo(), [])
  return (
    <Empty
      icon="CloudOffOutline"
      description={formatMessage({ id: ETranslations.global_network_error_help_text })}
      buttonProps={{
        children: formatMessage({ id: ETranslations.global_retry }),
        onPress: () => onPressRetry(),
      }}
      {...props}
    />
  )
}
