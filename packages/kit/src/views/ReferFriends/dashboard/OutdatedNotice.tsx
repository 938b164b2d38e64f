/*
 * Warns that the figures on the page are old, says when they were loaded and offers a retry. The
 * title tells a lost connection from other causes.
 */
import { useIntl } from 'react-intl'
import { useNetInfo } from '@components/index'
import { RetryAlert } from '@kit/components/RetryAlert/RetryAlert'
import { formatDate } from '@shared/helpers/formatDate'
import { ETranslations } from '@shared/locale/ETranslations'

type OutdatedNoticeProps = { loadedAt: number; isLoading: boolean; onRetry: () => unknown }

/** Without it, yesterday's rewards would pass for today's. */
export function OutdatedNotice({ loadedAt, isLoading, onRetry }: OutdatedNoticeProps) {
  const { formatMessage } = useIntl()
  const { isInternetReachable } = useNetInfo()
  // Only an explicit false counts as offline; while reachability is unknown, the general title is
  // used.
  const title =
    isInternetReachable === false ? ETranslations.feedback_you_are_offline : ETranslations.referral_outdated
  const time = formatDate(loadedAt, { hideSeconds: true })
  return (
    <RetryAlert
      title={formatMessage({ id: title })}
      description={formatMessage({ id: ETranslations.referral_outdated_since }, { time })}
      asksAgain
      onRetry={onRetry}
      isRetrying={isLoading}
    />
  )
}
