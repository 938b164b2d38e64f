import { EAccountSelectorSceneName } from '@shared/enums/accountSelectorSceneName'
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { isCopyKnown } from '../dbBackup/isCopyKnown'

/**
 * Whether the browser has lost wallets: the user may have removed them as well, but then the home page has chosen another
 * one or none, and the daily copy has let go of them, too.
 */
export async function hasLostWallets({
  localDb,
  serviceDBBackup,
  serviceOnboarding,
  simpleDb,
}: BackgroundApi): Promise<boolean> {
  const { isOnboardingDone } = await serviceOnboarding.isOnboardingDone()
  if (isOnboardingDone || (await localDb.isPasswordSet())) {
    if (await isCopyKnown({ simpleDb })) return false
  } else {
    const home = { sceneName: EAccountSelectorSceneName.home, num: 0 }
    const chosen = await simpleDb.accountSelector.getSelectedAccount(home)
    if (chosen?.indexedAccountId || chosen?.othersWalletAccountId) return true
  }
  // A copy that can't be read is none: without it, too, the user can begin.
  const lost = await serviceDBBackup.findLostWallets().catch(() => undefined)
  return lost !== undefined
}
