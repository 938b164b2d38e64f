/*
 * Joins the single card steps into the flows for backing up and importing a wallet. Both run
 * inside runCardFlow, so a CardFailure from one step skips the rest and comes out as false, which
 * is then logged. The NFC check comes first in each, before a password or PIN is asked for. What
 * follows the card work depends on cardInfo.isSimulated: a simulated card doesn't make a wallet
 * count as backed up.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Dialog, Toast } from '@components/index'
import { useKeepSecret } from '@kit/hooks/useKeepSecret'
import { useUserWalletProfile } from '@kit/hooks/useUserWalletProfile'
import { openOnboardingPage } from '@kit/routes/onboarding/openOnboardingPage'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { defaultLogger } from '@shared/logger/defaultLogger'
import { EOnboardingPagesV2 } from '@shared/routes'
import type { CardInfo } from './cardTypes'
import { changeCardPin } from './changeCardPin'
import { checkNFCEnabledPermission } from './checkNFCEnabledPermission'
import { readFromCard } from './readFromCard'
import { runCardFlow } from './runCardFlow'
import { useReadMnemonic } from './useReadMnemonic'
import { writeToCard } from './writeToCard'

const format = (id: ETranslations) => appLocale.intl.formatMessage({ id })

const showBackupSuccessDialog = ({ isSimulated }: CardInfo) =>
  Dialog.confirm({
    icon: isSimulated ? 'InfoCircleOutline' : 'CheckRadioOutline',
    tone: isSimulated ? 'warning' : 'success',
    title: format(ETranslations.lyska_backed_up),
    description: format(
      isSimulated ? ETranslations.lyska_simulated_desc : ETranslations.lyska_backed_up_desc,
    ),
    onConfirmText: format(ETranslations.global_got_it),
  })

/** What a user does with a backup card. */
export function useLyskaCardActions() {
  const { readMnemonicWithWalletId } = useReadMnemonic()
  const { isSoftwareWalletOnlyUser } = useUserWalletProfile()
  const keepSecret = useKeepSecret()

  /** Answers whether the phrase is on a card. */
  const backupWallet = async (givenId?: string): Promise<boolean> => {
    const { page } = defaultLogger.setting
    page.kelvraLyskaBackup()
    const isSuccess = await runCardFlow(async () => {
      await checkNFCEnabledPermission()
      // Without a givenId the user picks a wallet. The walletId that comes back is the one whose
      // phrase was read, so the backup status below has to go to it.
      const { mnemonic, walletId } = await readMnemonicWithWalletId(givenId)
      const cardInfo = await writeToCard(mnemonic)
      showBackupSuccessDialog(cardInfo)
      // A simulated card forgets the phrase soon, and the user would have no backup then.
      if (cardInfo.isSimulated) return
      // Comes after writeToCard, so a write that fails or is given up leaves the status as it was.
      await backgroundApiProxy.serviceAccount.updateWalletBackupStatus({ walletId, isBackedUp: true })
      // Sent once the status has been updated, so that a listener who reads the wallet again finds
      // the new one.
      appEventBus.emit(EAppEventBusNames.WalletUpdate, undefined)
    })
    // The early return for a simulated card ends only the inner function, so isSuccess is true for
    // it as well.
    page.kelvraLyskaBackupResult({ isSuccess })
    return isSuccess
  }

  /** Goes on to the set-up of the card's wallet. */
  const importWallet = async (): Promise<void> => {
    // Shared by both log entries, so that the start and the outcome carry the same fields.
    const event = {
      addMethod: 'ImportWallet',
      details: { importType: 'lyska' },
      isSoftwareWalletOnlyUser,
    } as const
    const { wallet } = defaultLogger.account
    wallet.addWalletStarted(event)
    const isSuccess = await runCardFlow(async () => {
      await checkNFCEnabledPermission()
      const { mnemonic, mnemonicType, cardInfo } = await readFromCard()
      // The route's params get what keepSecret returns for the phrase instead of the phrase
      // itself. The wallet counts as backed up from the start if its card isn't simulated.
      openOnboardingPage({
        screen: EOnboardingPagesV2.FinalizeWalletSetup,
        params: {
          mnemonicHandle: keepSecret(mnemonic),
          mnemonicType,
          isWalletBackedUp: !cardInfo.isSimulated,
        },
      })
      Toast.message({ title: format(ETranslations.onboarding_phrase_first_account), duration: 10_000 })
    })
    // isSuccess tells that the card was read and the set-up page opened; what happens on that page
    // comes later.
    defaultLogger.setting.page.kelvraLyskaImportResult({ isSuccess })
    wallet.walletAdded({ ...event, status: isSuccess ? 'success' : 'failure' })
  }

  return { backupWallet, importWallet, changePIN: changeCardPin }
}
