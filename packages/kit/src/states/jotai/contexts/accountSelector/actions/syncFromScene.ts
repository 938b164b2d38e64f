/*
 * Copies the stored choice of another scene's slot into a slot of this one. Wallet and account
 * come from the source, whereas the network and address type are settled by chooseNetwork, which
 * falls back to the slot's own where the source's network doesn't fit. The result goes through
 * updateSelectedAccount, so it is stored like any other change.
 */
import type { Getter, Setter } from 'jotai'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { EAccountSelectorSceneName } from '@shared/enums/accountSelectorSceneName'
import { EGlobalDeriveTypesScopes } from '@shared/enums/globalDeriveTypesScopes'
import { accountSelectorUtils } from '@shared/helpers/accountSelectorUtils'
import { defaultLogger } from '@shared/logger/defaultLogger'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { AccountSelectorAvailableNetworks, AccountSelectorSceneInfo, SelectedAccount } from '../atoms'
import { autoSelectNextAccountMutex } from './autoSelectNextAccount'
import { readSceneInfo, type Slot } from './readSlots'
import { updateSelectedAccount } from './updateSelectedAccount'

type Sync = Slot & {
  /**
   * The slot number in the source scene, which may differ from the number of the slot that is
   * changed.
   */
  from: AccountSelectorSceneInfo & { sceneNum: number }
  withNetworkSync: boolean
  /** Those that the slot may be on. */
  availableNetworks?: AccountSelectorAvailableNetworks
}

/** The network on which the slot is afterwards, and with it the address type. */
function chooseNetwork({
  previous,
  source,
  isSite,
  withNetworkSync,
  availableNetworks: { networkIds, defaultNetworkId } = {},
}: Pick<Sync, 'withNetworkSync' | 'availableNetworks'> & {
  previous: SelectedAccount
  source: SelectedAccount
  isSite: boolean
}): Pick<SelectedAccount, 'networkId' | 'deriveType'> {
  // Network and address type are taken as a pair, from the same choice, because a type belongs to
  // its network.
  const { networkId, deriveType } = withNetworkSync ? source : previous
  // A site is always on one network.
  if (isSite && networkHelpers.isAllNetwork({ networkId })) {
    return { networkId: previous.networkId, deriveType: previous.deriveType }
  }
  // With networkIds a and b, default a and a source on c, a slot on b stays on b, and a slot
  // without a network goes to a. Without a list every network passes.
  if (networkId && networkIds && !networkIds.includes(networkId)) {
    return { networkId: previous.networkId ?? defaultNetworkId, deriveType: previous.deriveType }
  }
  return { networkId, deriveType }
}

/** Takes over what is chosen in another scene. */
export async function syncFromScene(
  get: Getter,
  set: Setter,
  { from, num, withNetworkSync, availableNetworks }: Sync,
): Promise<void> {
  const { sceneName, sceneUrl, sceneNum } = from
  defaultLogger.accountSelector.storage.syncFromScene({ sceneName, sceneUrl, num })
  // An automatic selection that is under way finishes first. The lock is only waited for, not
  // taken.
  await autoSelectNextAccountMutex.waitForUnlock()

  const { accountSelector } = backgroundApiProxy.simpleDb
  const [source, stored] = await Promise.all([
    accountSelector.getSelectedAccount({ sceneName, sceneUrl, num: sceneNum }),
    accountSelector.getRawData(),
  ])
  // Nothing is stored for the source, so the slot keeps its choice.
  if (!source) return
  const preferredTypes = stored?.globalDeriveTypesMap?.[EGlobalDeriveTypesScopes.global] ?? {}
  const isSite = readSceneInfo(get).sceneName === EAccountSelectorSceneName.discover
  await updateSelectedAccount(get, set, {
    num,
    // Gets the slot's choice as it is after the reads above, so a change made during them is taken
    // into account.
    builder: (previous) => {
      const query = { previous, source, isSite, withNetworkSync, availableNetworks }
      const { networkId, deriveType } = chooseNetwork(query)
      const preferred =
        networkId && preferredTypes[accountSelectorUtils.buildGlobalDeriveTypesMapKey({ networkId })]
      // The spread brings the source's network and type too, so the settled ones must come after
      // it. The preferred type only fills in when chooseNetwork gave none.
      return { ...source, networkId, deriveType: deriveType ?? preferred }
    },
  })
}
