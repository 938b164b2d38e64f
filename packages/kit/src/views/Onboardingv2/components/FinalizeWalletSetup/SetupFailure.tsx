/*
 * Turns whatever was thrown during the setup into an empty state with a retry button; getErrorText
 * makes the unknown value readable, and onRetry does the retrying, since no state is kept here.
 */
import { useIntl } from 'react-intl'
import { Empty } from '@components/index'
import { getErrorText } from '@shared/errors/getErrorText'
import { ETranslations } from '@shared/locale/ETranslations'

export function SetupFailure({ error, onRetry }: { error: unknown; onRetry: () => void }) {
  const intl = useIntl()
  return (
    <Empty
      flexGrow={1}
      icon="ErrorOutline"
      title={intl.formatMessage({ id: ETranslations.onboarding_finalize_failed })}
      description={getErrorText(error)}
      buttonProps={{
        size: 'large',
        children: intl.formatMessage({ id: ETranslations.global_retry }),
        onPress: onRetry,
      }}
    />
  )
}
