import type { BackgroundApi } from '@background/api/BackgroundApi'
import { runAndLogFailure } from '@background/api/runAndLogFailure'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { EHardwareCallContext } from '@shared/enums/hardwareCallContext'
import { EReasonForNeedPassword } from '@shared/enums/password'
import { KelvraLocalError } from '@shared/errors'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { wait } from '@shared/helpers/timingHelpers'
import { prepareToForget } from '../removal/prepareToForget'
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
  const { localDb, serviceDBBackup, servicePassword } = backgroundApi
  if (!walletId) throw new KelvraLocalError('walletId is required')
  if (accountHelpers.isOthersWallet({ walletId })) {
    throw new KelvraLocalError('Remove non-hd and non-hw wallet is not allowed')
  }
  const reason = EReasonForNeedPassword.RemoveWallet
  if (accountHelpers.isHdWallet({ walletId })) {
    await servicePassword.promptPasswordVerifyByWallet({
      walletId,
      reason,
      hardwareCallContext: EHardwareCallContext.BACKGROUND_TASK,
    })
  } else await servicePassword.confirmWalletChange(reason)
  // The ids of a device's hidden wallets begin with that of its standard one, which takes them along.
  const accounts = (await localDb.getAllAccounts()).accounts.filter(({ id }) => id.startsWith(`${walletId}-`))
  const forget = await prepareToForget({ backgroundApi, accounts })
  const hash = (await localDb.getWalletSafe({ walletId }))?.hash
  // The daily copy lets go first: a wallet that it alone still had would be taken for lost, and offered again.
  await serviceDBBackup.expireBackup()
  if (!skipBackupWalletRemove) {
    await runAndLogFailure('The copy of a removed wallet may last for a day', () =>
      serviceDBBackup.removeBackupHDWallet({ walletId, hash }),
    )
  }
  const walletIds = await localDb.removeWallet({ walletId, isRemoveToMocked })
  // The screen of the removed wallet leaves before the lists change.
  await wait(1500)
  appEventBus.emit(EAppEventBusNames.WalletUpdate)
  await runAndLogFailure('What was kept of a removed wallet could not be erased', forget)
  const wallets = walletIds.map((id) => (id === walletId ? { walletId, hash } : { walletId: id }))
  await cleanUpAfterWalletRemoval({ backgroundApi, wallets, skipBackupWalletRemove })
}
