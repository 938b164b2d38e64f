import { qrHiddenWalletDialog } from '@kit/components/QrHiddenWalletDialog/qrHiddenWalletDialog'
import type { DBIndexedAccount } from '@shared/types/dbIndexedAccount'
import type { DBWallet } from '@shared/types/dbWallet'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { EFinalizeWalletSetupSteps } from '@shared/eventBus/EFinalizeWalletSetupSteps'
import { wait } from '@shared/helpers/timingHelpers'

export type NewWallet = {
  wallet: DBWallet
  indexedAccount?: DBIndexedAccount
  /** The wallet was there already. */
  isOverrideWallet?: boolean
  /** Behind a passphrase of the same device, and made with it. */
  hidden?: Pick<NewWallet, 'wallet' | 'indexedAccount'>
}

const { CreatingWallet, GeneratingAccounts, EncryptingData, Ready } = EFinalizeWalletSetupSteps

/** The steps go by slowly enough to be read. */
const SETUP_PAUSE_MS = import.meta.env.MODE === 'test' ? 0 : 1000

const announce = (step: EFinalizeWalletSetupSteps) =>
  appEventBus.emit(EAppEventBusNames.FinalizeWalletSetupStep, { step })

/** Makes a wallet with its first accounts, and tells the page that waits how far it is. */
export async function withFinalizeWalletSetupStep({
  createWalletFn,
  generatingAccountsFn,
}: {
  createWalletFn: () => Promise<NewWallet>
  generatingAccountsFn: (created: NewWallet) => Promise<unknown>
}): Promise<NewWallet> {
  try {
    announce(CreatingWallet)
    await wait(SETUP_PAUSE_MS / 10)
    const created = await createWalletFn()
    await wait(SETUP_PAUSE_MS)

    announce(GeneratingAccounts)
    await wait(SETUP_PAUSE_MS / 10)
    await Promise.all([generatingAccountsFn(created), wait(SETUP_PAUSE_MS)])

    announce(EncryptingData)
    await wait(SETUP_PAUSE_MS)
    announce(Ready)
    await wait(SETUP_PAUSE_MS * 2)
    const { wallet, indexedAccount, isOverrideWallet } = created
    return { wallet, indexedAccount, isOverrideWallet }
  } catch (error) {
    qrHiddenWalletDialog.showDialogIfErrorMatched(error)
    throw error
  }
}
