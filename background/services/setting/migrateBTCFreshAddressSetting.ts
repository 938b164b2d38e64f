/*
 * Switches fresh Bitcoin addresses off where an HD or hardware wallet exists, leaves the setting
 * alone elsewhere, and sets a flag in appStatus that makes later calls return at once.
 */
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { settingsPersistAtom } from '@background/states/atoms'
import type { BackgroundApi } from '../../api/BackgroundApi'

/** Once: who had wallets before fresh addresses came keeps receiving at one address. */
export async function migrateBTCFreshAddressSetting({
  localDb,
  simpleDb: { appStatus },
}: Pick<BackgroundApi, 'localDb' | 'simpleDb'>): Promise<void> {
  if ((await appStatus.getRawData())?.btcFreshAddressSettingMigrated) return
  const { wallets } = await localDb.getAllWallets()
  const hasOwnWallet = wallets.some(
    ({ id: walletId }) => accountHelpers.isHdWallet({ walletId }) || accountHelpers.isHwWallet({ walletId }),
  )
  if (hasOwnWallet) {
    await settingsPersistAtom.set((settings) => ({ ...settings, enableBTCFreshAddress: false }))
  }
  // Written last, so that a failure above leaves the flag unset and the next call tries again.
  await appStatus.setRawData((current) => ({ ...current, btcFreshAddressSettingMigrated: true }))
}
