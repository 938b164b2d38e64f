/*
 * Decides whether the wallet that a device has shown may be added. It resolves to true at once for
 * a wallet without a passphrase or one that is here already, and otherwise to the user's answer.
 * The caller stops on false.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { askQuestion } from '@kit/utils/askQuestion'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { WALLET_TYPE_QR } from '@shared/constants/walletTypes'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import type { QrDevice } from '@shared/types/airGapWallet'

/** The device takes any passphrase, also a mistyped one. One whose wallet is here already was right. */
export async function confirmPassphrase({ deviceId, xfp, isHiddenWallet }: QrDevice): Promise<boolean> {
  if (!isHiddenWallet) return true
  const { wallets } = await backgroundApiProxy.serviceAccount.getWallets()
  // All three must match: another device, or another passphrase on the same device, still leads to
  // the question. The stored xfp is shortened first, because the device gives the short form.
  const isKnown = wallets.some(
    (wallet) =>
      wallet.type === WALLET_TYPE_QR &&
      wallet.associatedDeviceInfo?.deviceId === deviceId &&
      accountHelpers.getShortXfp({ xfp: wallet.xfp ?? '' }) === xfp,
  )
  const { formatMessage } = appLocale.intl
  return (
    isKnown ||
    askQuestion({
      title: formatMessage({ id: ETranslations.global_add_hidden_wallet }),
      description: formatMessage({ id: ETranslations.air_gap_hidden_wallet_desc }),
      onConfirmText: formatMessage({ id: ETranslations.global_continue }),
    })
  )
}
