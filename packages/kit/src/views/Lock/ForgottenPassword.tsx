/*
 * Offers a way out to someone who can't unlock the app. A press first looks for a later backup
 * copy; if there is one, a dialog offers to restore it, and otherwise the reset is explained at
 * once.
 */
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Button, Dialog, Portal } from '@components/index'
import { formatDate } from '@shared/helpers/formatDate'
import { ETranslations } from '@shared/locale/ETranslations'
import { useResetApp } from '@kit/hooks/useResetApp'
import { tryWithToast } from '@kit/utils/tryWithToast'

const { serviceDBBackup } = backgroundApiProxy
/**
 * Both dialogs, this one and that of the reset, go into the lock screen's overlay container.
 */
const portalContainer = Portal.Constant.APP_STATE_LOCK_CONTAINER_OVERLAY

/** Nobody can recover a password, but a phrase brings its wallet back into an empty app. */
export function ForgottenPassword() {
  const { formatMessage } = useIntl()
  const title = formatMessage({ id: ETranslations.auth_forgot })
  const explainAndReset = useResetApp({
    title,
    description: formatMessage({ id: ETranslations.auth_forgot_desc }),
    portalContainer,
  })
  const help = async () => {
    // A failed search counts as no copy, so the button still leads somewhere.
    const copy = await serviceDBBackup.findLaterCopy().catch(() => undefined)
    if (!copy) return explainAndReset()
    // A reset would erase what the user's new password still opens.
    Dialog.show({
      title,
      description: formatMessage(
        { id: ETranslations.auth_forgot_copy_desc },
        { date: formatDate(copy.madeAt, { hideSeconds: true }) },
      ),
      portalContainer,
      onConfirmText: formatMessage({ id: ETranslations.wallet_copy_restore }),
      // Confirming restores the wallets, while the cancel button carries the reset label and leads
      // to the same explanation as when no copy exists.
      onConfirm: () => tryWithToast(() => serviceDBBackup.restoreLostWallets()),
      onCancelText: formatMessage({ id: ETranslations.settings_reset_app }),
      onCancel: explainAndReset,
    })
    return undefined
  }
  return (
    <Button variant="tertiary" onPress={help}>
      {title}
    </Button>
  )
}
