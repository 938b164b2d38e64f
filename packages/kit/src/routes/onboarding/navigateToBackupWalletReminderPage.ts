/*
 * Closes the open modals, pauses, then opens the backup reminder. If closing rejects, the page is
 * not opened.
 */
import { closeModalPages } from '@kit/utils/closeModalPages'
import { wait } from '@shared/helpers/timingHelpers'
import { EOnboardingPagesV2, pageSecrets } from '@shared/routes'
import { openOnboardingPage } from './openOnboardingPage'

/** Shows the phrase of a wallet that exists. */
export async function navigateToBackupWalletReminderPage({
  mnemonic,
  ...params
}: {
  /** Encoded. */
  mnemonic: string
  walletId: string
  accountName: string
  isWalletBackedUp: boolean
}): Promise<void> {
  await closeModalPages()
  await wait(250)
  // The rest pattern has split mnemonic off from params, so the route receives a handle to it and
  // the three other fields.
  openOnboardingPage({
    screen: EOnboardingPagesV2.BackupWalletReminder,
    params: { ...params, mnemonicHandle: pageSecrets.keep(mnemonic) },
  })
}
