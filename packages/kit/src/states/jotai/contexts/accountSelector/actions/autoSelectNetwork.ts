import type { Getter, Setter } from 'jotai'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { FALLBACK_NETWORK_ID } from '@shared/constants/buildSettings'
import { EAccountSelectorSceneName } from '@shared/enums/accountSelectorSceneName'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { SelectedAccount } from '@shared/types/selectedAccount'
import { accountSelectorAvailableNetworksAtom } from '../atoms'
import { readSceneInfo, readSelectedAccount, type Slot } from './readSlots'
import { updateSelectedAccountNetwork } from './slotChanges'

type Available = { networkIds?: string[]; defaultNetworkId: string }

/** The user may have added the network, or imported a key on it. */
async function worksOnItsNetwork({ networkId, othersWalletAccountId }: SelectedAccount): Promise<boolean> {
  const { serviceAccount, serviceNetwork } = backgroundApiProxy
  if (!networkId || !(await serviceNetwork.containsNetwork({ networkId }))) return false
  if (!othersWalletAccountId || networkHelpers.isAllNetwork({ networkId })) return true
  const account = await serviceAccount.getDBAccountSafe({ accountId: othersWalletAccountId })
  return !account || accountHelpers.isAccountCompatibleWithNetwork({ account, networkId })
}

function pickNetworkId({
  networkIds,
  defaultNetworkId,
  sceneName,
}: Required<Available> & { sceneName: EAccountSelectorSceneName }): string | undefined {
  const preferred = [FALLBACK_NETWORK_ID, defaultNetworkId].find((id) => networkIds.includes(id))
  const networkId = preferred ?? networkIds[0]
  // A site is always on one network.
  const isForbidden =
    sceneName === EAccountSelectorSceneName.discover && networkHelpers.isAllNetwork({ networkId })
  return isForbidden ? undefined : networkId
}

/** Moves the slot to one of the available networks if it can't stay where it is. */
export async function autoSelectNetwork(
  get: Getter,
  set: Setter,
  { num, networkIds = [], defaultNetworkId }: Available & Slot,
): Promise<void> {
  const choice = readSelectedAccount(get, { num })
  if (networkIds.length === 0 || (choice.networkId && networkIds.includes(choice.networkId))) return
  // They may name one whose node is turned off.
  const ownIds = get(accountSelectorAvailableNetworksAtom())[num]?.networkIds
  if (ownIds ? ownIds.includes(choice.networkId ?? '') : await worksOnItsNetwork(choice)) return
  const { sceneName } = readSceneInfo(get)
  const networkId = pickNetworkId({ networkIds, defaultNetworkId, sceneName })
  // Somebody else may have moved the slot meanwhile.
  if (!networkId || readSelectedAccount(get, { num }).networkId !== choice.networkId) return
  await updateSelectedAccountNetwork(get, set, { num, networkId })
}
