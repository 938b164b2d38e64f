/*
 * Shows why a set-up failed and offers another try. A cancelled password prompt gets words of its
 * own, as nothing broke there; other errors are put into words by `getErrorText`. The second
 * button appears only with `onUseStandard`, which the page passes once the device has reported
 * passphrase protection.
 */
import { useIntl } from 'react-intl'
import { Button, Empty } from '@components/index'
import { PasswordPromptDialogCancel } from '@shared/errors'
import { getErrorText } from '@shared/errors/getErrorText'
import { ETranslations } from '@shared/locale/ETranslations'

type SetupFailureProps = {
  /**
   * Whatever was thrown arrives here as it is, so its kind has to be checked before use.
   */
  error: unknown
  onRetry: () => void
  /** Given where a passphrase is asked for, which not everybody has. */
  onUseStandard?: () => void
}

export function SetupFailure({ error, onRetry, onUseStandard }: SetupFailureProps) {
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
      button={
        onUseStandard && (
          <Button variant="tertiary" mt="$4" onPress={onUseStandard}>
            {intl.formatMessage({
              id: ETranslations.create_qr_based_hidden_wallet_create_standard_wallet_title,
            })}
          </Button>
        )
      }
    />
  )
}
