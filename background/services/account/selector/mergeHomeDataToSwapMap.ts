/*
 * Starts from the stored choice in slot 0 of the home page and merges it into those swap slots
 * that getSwapSlotsOfHome names. Other slots keep what they had.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { SelectedAccountsMap } from '@background/dbs/simple/entities/SimpleDbEntityAccountSelector'
import { EAccountSelectorSceneName } from '@shared/enums/accountSelectorSceneName'
import { accountSelectorUtils } from '@shared/helpers/accountSelectorUtils'
import { getSwapSlotsOfHome } from './getSwapSlotsOfHome'

/** Brings the home page's account and network into the swap page's choices, in a copy of these. */
export async function mergeHomeDataToSwapMap({
  backgroundApi: { simpleDb },
  swapMap,
}: {
  backgroundApi: BackgroundApi
  swapMap?: SelectedAccountsMap
}): Promise<SelectedAccountsMap | undefined> {
  const sceneName = EAccountSelectorSceneName.home
  const home = await simpleDb.accountSelector.getSelectedAccount({ sceneName, num: 0 })
  // With nothing to merge, the caller's own map comes back, not a copy.
  if (!home) return swapMap
  const merged: SelectedAccountsMap = structuredClone(swapMap ?? {})
  for (const num of await getSwapSlotsOfHome()) {
    const data = merged[num]
    const choice = accountSelectorUtils.buildMergedSelectedAccount({ data, mergedByData: home })
    if (!choice) continue
    const { networkId } = home
    // An address type belongs to its network.
    const deriveType = data?.networkId === networkId ? choice.deriveType : home.deriveType
    // The home page's network replaces that of the slot. A slot on Bitcoin with BIP84 takes
    // Ethereum and 'default' from a home page that has these.
    merged[num] = { ...choice, networkId, deriveType }
  }
  return merged
}
