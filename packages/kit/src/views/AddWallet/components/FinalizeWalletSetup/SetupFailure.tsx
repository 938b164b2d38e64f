import { useIntl } from 'react-intl'
import { Empty } from '@components/index'
import { PasswordPromptDialogCancel } from '@shared/errors'
import { getErrorText } from '@shared/errors/getErrorText'
import { ETranslations } from '@shared/locale/ETranslations'

export function SetupFailure({ error, onRetry }: { error: unknown; onRetry: () => void }) {
  const intl = useIntl()
  return (
    <Empty
      flexGrow={1}
      icon="ErrorOutline"
      title={intl.formatMessage({ id: ETranslations.onboarding_finalize_failed })}
      description={
        error instanceof PasswordPromptDialogCancel
          ? intl.formatMessage({ id: ETranslations.onboarding_finalize_password_needed })
          : getErrorText(error)
      }
      buttonProps={{
        size: 'large',
        children: intl.formatMessage({ id: ETranslations.global_retry }),
        onPress: onRetry,
      }}
    />
  )
}
