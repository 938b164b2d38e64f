import { accountHelpers } from '@shared/accounts/accountHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import type { RefilledWallet } from '@shared/types/refilledRecords'

type RemovalTexts = {
  title: ETranslations
  description: ETranslations
  /** What the user has to say first. Only a phrase can be lost: devices keep their wallets. */
  acknowledgement?: ETranslations
}

/** What the removal of a wallet is called, and what it means. */
export function getTitleAndDescription({
  wallet,
  isRemoveToMocked,
}: {
  wallet: RefilledWallet
  isRemoveToMocked: boolean
}): RemovalTexts {
  // A device that was reset has nothing to add again.
  const isReset = wallet.deprecated
  if (accountHelpers.isHwHiddenWallet({ wallet })) {
    return {
      title: ETranslations.remove_hidden_wallet,
      description: isReset
        ? ETranslations.wallet_remove_reset_hidden_desc
        : ETranslations.wallet_remove_hidden_desc,
    }
  }
  if (!accountHelpers.isHwOrQrWallet({ walletId: wallet.id })) {
    const title = ETranslations.remove_wallet
    return wallet.backuped
      ? {
          title,
          description: ETranslations.wallet_remove_phrase_or_backup,
          acknowledgement: ETranslations.wallet_remove_phrase_or_backup_check,
        }
      : {
          title,
          description: ETranslations.wallet_remove_not_backed_up,
          acknowledgement: ETranslations.wallet_remove_not_backed_up_check,
        }
  }
  if (isRemoveToMocked) {
    return {
      title: ETranslations.remove_standard_wallet,
      description: isReset
        ? ETranslations.wallet_remove_backed_up
        : ETranslations.wallet_remove_standard_desc,
    }
  }
  return {
    title: ETranslations.remove_device,
    description: isReset
      ? ETranslations.wallet_remove_reset_device_desc
      : ETranslations.wallet_remove_device_desc,
  }
}
