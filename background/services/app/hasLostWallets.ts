import { EAccountSelectorSceneName } from '@shared/enums/accountSelectorSceneName'
import type { BackgroundApi } from '@background/api/BackgroundApi'

/**
 * Whether the browser has deleted the wallets' database alone. Where the user has removed them, the home page has
 * chosen another one or none.
 */
export async function hasLostWallets({
  localDb,
  serviceOnboarding,
  simpleDb,
}: BackgroundApi): Promise<boolean> {
  const { isOnboardingDone } = await serviceOnboarding.isOnboardingDone()
  if (isOnboardingDone || (await localDb.isPasswordSet())) return false
  const home = { sceneName: EAccountSelectorSceneName.home, num: 0 }
  const chosen = await simpleDb.accountSelector.getSelectedAccount(home)
  return Boolean(chosen?.indexedAccountId || chosen?.othersWalletAccountId)
}
