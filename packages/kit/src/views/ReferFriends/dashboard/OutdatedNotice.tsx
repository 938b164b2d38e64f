import { useIntl } from 'react-intl'
import { Alert, useNetInfo } from '@components/index'
import { formatDate } from '@shared/helpers/formatDate'
import { ETranslations } from '@shared/locale/ETranslations'

type OutdatedNoticeProps = { loadedAt: number; isLoading: boolean; onRetry: () => unknown }

/** Without it, yesterday's rewards would pass for today's. */
export function OutdatedNotice({ loadedAt, isLoading, onRetry }: OutdatedNoticeProps) {
  const { formatMessage } = useIntl()
  const { isInternetReachable } = useNetInfo()
  const title =
    isInternetReachable === false ? ETranslations.feedback_you_are_offline : ETranslations.referral_outdated
  const time = formatDate(loadedAt, { hideSeconds: true })
  return (
    <Alert
      type="warning"
      icon="CloudOffOutline"
      title={formatMessage({ id: title })}
      description={formatMessage({ id: ETranslations.referral_outdated_since }, { time })}
      action={{
        primary: formatMessage({ id: ETranslations.global_retry }),
        onPrimaryPress: onRetry,
        loading: isLoading,
      }}
    />
  )
}
