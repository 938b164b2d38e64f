import { memo } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useAppEvent } from '@kit/hooks/useAppEvent'
import { answerQuestion } from '@kit/utils/answerQuestion'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { showWalletBackupDialog } from './showWalletBackupDialog'

/** Only wallets with a recovery phrase need a backup. */
async function isBackedUp({ walletId }: { walletId: string }): Promise<boolean> {
  if (!accountHelpers.isHdWallet({ walletId })) return true
  const wallet = await backgroundApiProxy.serviceAccount.getWallet({ walletId })
  if (!wallet.backuped) showWalletBackupDialog({ wallet })
  return wallet.backuped
}

/** Tells the background whether a wallet is backed up. Where it isn't, the user is reminded of it. */
export const WalletBackupPreCheckContainer = memo(function WalletBackupPreCheckContainer() {
  useAppEvent(EAppEventBusNames.CheckWalletBackupStatus, ({ promiseId, walletId }) =>
    answerQuestion({ promiseId, ask: () => isBackedUp({ walletId }) }),
  )
  return null
})
