import { EAccountSelectorSceneName } from '@shared/enums/accountSelectorSceneName'
import type { BackgroundApi } from '@background/api/BackgroundApi'

/**
 * Whether the browser has deleted the wallets' database alone. Where the user has removed them, the home page has
 * chosen another one or none. If all else was lost with them, the daily copy tells.
 */
export async function hasLostWallets({
  localDb,
  serviceDBBackup,
  serviceOnboarding,
  simpleDb,
}: BackgroundApi): Promise<boolean> {
  const { isOnboardingDone } = await serviceOnboarding.isOnboardingDone()
  if (isOnboardingDone || (await localDb.isPasswordSet())) return false
  const home = { sceneName: EAccountSelectorSceneName.home, num: 0 }
  const chosen = await simpleDb.accountSelector.getSelectedAccount(home)
  if (chosen?.indexedAccountId || chosen?.othersWalletAccountId) return true
  // A copy that can't be read is none: without it, too, the user can begin.
  const lost = await serviceDBBackup.findLostWallets().catch(() => undefined)
  return lost !== undefined
}
