/*
 * Binds an account selector in the discover scene to one site, with the site's origin as the
 * scene's URL. Each entry's `num` enables a slot and also keys its networks, so of two entries
 * with the same number the later one's networks win.
 */
import type { ReactNode } from 'react'
import { AccountSelectorProviderMirror } from '@kit/states/jotai/contexts/accountSelector'
import { EAccountSelectorSceneName } from '@shared/enums/accountSelectorSceneName'

/** By slot of the site's account selector. */
export type SiteAccounts = {
  origin: string
  accountsInfo: readonly { num: number; availableNetworkIds?: string[] }[]
}

/** What is chosen for a site. */
export const SiteAccountsProvider = ({
  origin,
  accountsInfo,
  children,
}: SiteAccounts & { children: ReactNode }) => (
  <AccountSelectorProviderMirror
    config={{ sceneName: EAccountSelectorSceneName.discover, sceneUrl: origin }}
    enabledNum={accountsInfo.map(({ num }) => num)}
    availableNetworksMap={Object.fromEntries(
      accountsInfo.map(({ num, availableNetworkIds: networkIds }) => [num, { networkIds }]),
    )}
  >
    {children}
  </AccountSelectorProviderMirror>
)
