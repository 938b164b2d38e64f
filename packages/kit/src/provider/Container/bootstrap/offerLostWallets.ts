/*
 * Offers to restore wallets that are missing but still in a copy, or to delete that copy.
 * Restoring hands the data to importSelected, with findPasscode as the way to get the passcode
 * that opens it. Deleting leads through a second dialog before giveUpLostWallets is called. Both
 * actions run in tryWithToast.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Dialog } from '@components/index'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { askForOtherPasscode } from '@kit/views/Vudad/transferPreview/askForOtherPasscode'
import { importSelected } from '@kit/views/Vudad/transferPreview/importSelected'
import { formatDate } from '@shared/helpers/formatDate'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import type { SelectedTransferData } from '@shared/types/selectedTransferData'
import type { TransferData } from '@shared/types/transferData'

const { serviceDBBackup, servicePassword, serviceVudadTransfer } = backgroundApiProxy

/**
 * Reads appLocale at each call, so a dialog gets the language that is set when it opens, not the
 * one at import.
 */
const format = (id: ETranslations, values?: Record<string, string>) =>
  appLocale.intl.formatMessage({ id }, values)

/** Today's, unless it was changed between the copy and the loss. */
async function findPasscode(selected: SelectedTransferData): Promise<string | undefined> {
  const { password } = await servicePassword.promptPasswordVerify()
  // One credential of each kind is tried, not all of them; either is undefined when the selection
  // has none of its kind. If the passcode was A when the copy was made and is B now, B fails here
  // and the user is asked for A.
  const isToday = await serviceVudadTransfer.verifyCredentialCanBeDecrypted({
    walletCredential: selected.wallets[0]?.credential,
    importedAccountCredential: selected.importedAccounts[0]?.credential,
    password,
  })
  if (isToday) return password
  const description = ETranslations.backup_other_passcode_desc
  return askForOtherPasscode(selected, { title: ETranslations.backup_other_passcode, description })
}

function confirmGivingUp({ names, madeAt }: { names: string; madeAt: number }): void {
  Dialog.show({
    tone: 'destructive',
    title: format(ETranslations.wallet_copy_delete_title),
    description: format(ETranslations.wallet_copy_beside_delete_desc, { names }),
    onConfirmText: format(ETranslations.global_delete),
    // The madeAt that came with the offer goes back to the service, so the deletion refers to the
    // copy whose date the user was shown.
    onConfirm: () => tryWithToast(() => serviceDBBackup.giveUpLostWallets({ madeAt })),
  })
}

/** Whoever closes it is asked again after the next start. Until then their copy stays. */
export function offerLostWallets({ data, madeAt }: { data: TransferData; madeAt: number }): void {
  const { wallets, importedAccounts } = data.privateData
  // Wallets come first, then imported accounts. Watching accounts aren't named.
  const items = [...Object.values(wallets), ...Object.values(importedAccounts)]
  // A unit list has no "and": in English, two names read "Savings, Main".
  const names = appLocale.intl.formatList(
    items.map(({ name }) => name),
    { type: 'unit' },
  )
  const restore = () =>
    importSelected({ data, selection: 'ALL', askForPasscode: findPasscode, onDone: () => undefined })
  Dialog.show({
    icon: 'WalletOutline',
    title: format(ETranslations.wallet_copy_beside_title),
    description: format(ETranslations.wallet_copy_beside_desc, {
      date: formatDate(madeAt, { hideSeconds: true }),
      names,
    }),
    dismissOnOverlayPress: false,
    onConfirmText: format(ETranslations.wallet_copy_restore),
    // What follows asks in dialogs of its own.
    onConfirm: () => void tryWithToast(restore),
    onCancelText: format(ETranslations.global_delete),
    // The second button asks for deletion instead of just dismissing, so it opens another dialog
    // and calls no service yet.
    onCancel: () => confirmGivingUp({ names, madeAt }),
  })
}
