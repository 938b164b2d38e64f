import type { BackgroundApi } from '@background/api/BackgroundApi'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { EHardwareCallContext } from '@shared/enums/hardwareCallContext'
import { KelvraLocalError } from '@shared/errors'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { wait } from '@shared/helpers/timingHelpers'
import { cleanUpAfterWalletRemoval } from './cleanUpAfterWalletRemoval'

export async function removeWallet({
  backgroundApi,
  walletId,
  isRemoveToMocked,
  skipBackupWalletRemove,
}: {
  backgroundApi: BackgroundApi
  walletId: string
  /** Keeps a device's standard wallet as the place of its hidden ones. */
  isRemoveToMocked?: boolean
  skipBackupWalletRemove?: boolean
}): Promise<void> {
  const { localDb, servicePassword } = backgroundApi
  if (!walletId) throw new KelvraLocalError('walletId is required')
  if (accountHelpers.isOthersWallet({ walletId })) {
    throw new KelvraLocalError('Remove non-hd and non-hw wallet is not allowed')
  }
  await servicePassword.promptPasswordVerifyByWallet({
    walletId,
    hardwareCallContext: EHardwareCallContext.BACKGROUND_TASK,
  })
  await localDb.removeWallet({ walletId, isRemoveToMocked })
  // The screen of the removed wallet leaves before the lists change.
  await wait(1500)
  appEventBus.emit(EAppEventBusNames.WalletUpdate)
  await cleanUpAfterWalletRemoval({ backgroundApi, walletId, skipBackupWalletRemove })
}
