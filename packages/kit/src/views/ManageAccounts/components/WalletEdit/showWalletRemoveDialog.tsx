import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Dialog, Toast } from '@components/index'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import type { RefilledWallet } from '@shared/types/refilledRecords'
import { AcknowledgedFooter } from '../AcknowledgedFooter'

const format = (id: ETranslations, values?: { name: string }) => appLocale.intl.formatMessage({ id }, values)

/** Removes a wallet once the user has confirmed to know what is left of it. */
export function showWalletRemoveDialog({
  wallet: { id: walletId, name, backuped },
}: {
  wallet: RefilledWallet
}) {
  const title = format(ETranslations.remove_wallet)
  const remove = async () => {
    await backgroundApiProxy.serviceAccount.removeWallet({ walletId })
    Toast.success({ title: format(ETranslations.wallet_removed) })
  }
  return Dialog.show({
    icon: 'ErrorOutline',
    tone: 'destructive',
    title,
    description: format(
      backuped ? ETranslations.wallet_remove_backed_up : ETranslations.wallet_remove_not_backed_up,
      { name },
    ),
    renderContent: (
      <AcknowledgedFooter
        label={format(
          backuped
            ? ETranslations.wallet_remove_backed_up_check
            : ETranslations.wallet_remove_not_backed_up_check,
        )}
        tone="destructive"
        onConfirmText={title}
        onConfirm={async ({ preventClose }) => {
          if (!(await tryWithToast(remove))) preventClose()
        }}
      />
    ),
  })
}
