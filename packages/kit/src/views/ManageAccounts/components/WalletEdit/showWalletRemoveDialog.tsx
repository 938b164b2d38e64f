/*
 * Asks for confirmation and then removes a wallet. Texts and notices are gathered first, then the
 * dialog opens, and its confirm button runs the removal. The same title serves as heading and as
 * label of that button.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Dialog, Toast } from '@components/index'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import type { RefilledWallet } from '@shared/types/refilledRecords'
import { AcknowledgedFooter } from '@kit/components/AcknowledgedFooter/AcknowledgedFooter'
import { createRemovalNotices } from '@kit/components/RemovalNotices/createRemovalNotices'
import { getTitleAndDescription } from './getTitleAndDescription'

/**
 * Goes through appLocale because the code here runs outside a component, where useIntl can't be
 * called.
 */
const format = (id: ETranslations, values?: { name: string }) => appLocale.intl.formatMessage({ id }, values)

/** Removes a wallet once the user has confirmed to know what is left of it. */
export async function showWalletRemoveDialog({
  wallet,
  isRemoveToMocked,
}: {
  wallet: RefilledWallet
  isRemoveToMocked: boolean
}) {
  const { id: walletId, name } = wallet
  const texts = getTitleAndDescription({ wallet, isRemoveToMocked })
  const title = format(texts.title)
  // The success toast comes after the awaited removal, so a rejected call never shows it.
  const remove = async () => {
    await backgroundApiProxy.serviceAccount.removeWallet({ walletId, isRemoveToMocked })
    Toast.success({ title: format(ETranslations.wallet_removed) })
  }
  // The accounts of a device's standard wallet have its id and another dash.
  const notices = await createRemovalNotices({ walletId: isRemoveToMocked ? `${walletId}-` : walletId })
  // Opens only after the notices have resolved, so they are there from the first moment.
  Dialog.show({
    icon: 'ErrorOutline',
    tone: 'destructive',
    title,
    description: format(texts.description, { name }),
    renderContent: (
      <>
        {notices}
        <AcknowledgedFooter
          label={texts.acknowledgement && format(texts.acknowledgement)}
          tone="destructive"
          onConfirmText={title}
          onConfirm={async ({ preventClose }) => {
            // A failed removal keeps the dialog open, so the user can try again.
            if (!(await tryWithToast(remove))) preventClose()
          }}
        />
      </>
    ),
  })
}
