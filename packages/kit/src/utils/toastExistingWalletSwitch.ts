import { Toast } from '@components/index'
import { wait } from '@shared/helpers/timingHelpers'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import type { DBWallet } from '@shared/types/dbWallet'

/** The page that made the wallet has gone by then. */
const pauseMs = 1000

/** Says that a wallet that was to be made is there already, and is selected now. */
export async function toastExistingWalletSwitch({
  wallet,
  isOverrideWallet,
  isAttachPinMode,
}: {
  wallet?: DBWallet
  isOverrideWallet?: boolean
  /** The device was unlocked with the PIN of a hidden wallet, which may be what surprises. */
  isAttachPinMode?: boolean
}): Promise<void> {
  if (!wallet || !isOverrideWallet) return
  await wait(pauseMs)
  const message = isAttachPinMode
    ? ETranslations.feedback_wallet_exsited_due_to_same_pin_desc
    : ETranslations.feedback_wallet_exists_desc
  Toast.success({
    title: appLocale.intl.formatMessage({ id: ETranslations.feedback_wallet_exists_title }),
    message: appLocale.intl.formatMessage({ id: message }),
  })
}
