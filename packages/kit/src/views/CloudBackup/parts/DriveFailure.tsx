import { useIntl } from 'react-intl'
import { EmptyUnanswered } from '@kit/components/Empty/EmptyUnanswered'
import { useAskAgain } from '@kit/hooks/useAskAgain'
import { CloudDriveSignInEnded } from '@shared/errors'
import { getErrorText } from '@shared/errors/getErrorText'
import { ETranslations } from '@shared/locale/ETranslations'

type DriveFailureProps = {
  error: unknown
  /** Asks again, and nothing else: it also happens by itself. */
  onRetry: () => unknown
  /** For the button, where the user may have to sign in first. */
  onPressRetry?: () => unknown
}

export function DriveFailure({ error, onRetry, onPressRetry = onRetry }: DriveFailureProps) {
  const { formatMessage } = useIntl()
  // Before somebody signs in, the drive answers the same each time.
  useAskAgain(onRetry, error instanceof CloudDriveSignInEnded ? 'there' : 'failed')
  return (
    <EmptyUnanswered
      flex={1}
      title={formatMessage({ id: ETranslations.backup_load_failed })}
      description={getErrorText(error)}
      onPressRetry={onPressRetry}
    />
  )
}
