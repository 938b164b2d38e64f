/*
 * Holds the user's changes to the enabled networks until they are confirmed. The state starts as
 * the stored one, and the first toggle puts a changed copy in its place, on which later toggles
 * build. On confirming, missing addresses are created first, then the state is stored, the page
 * closed and the opener told.
 */
import { useState } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useAccountSelectorCreateAddress } from '@kit/components/AccountSelector'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import type { ChainSelectorParamList, EChainSelectorPages } from '@shared/routes'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import { findMissingAddresses } from './findMissingAddresses'
import { loadManagedNetworks } from './loadManagedNetworks'
import { checkIsEnabled, toggleNetwork, type NetworksState } from './toggleNetwork'

type Params = ChainSelectorParamList[EChainSelectorPages.AllNetworksManager]

/** Which networks are shown as all of them. Nothing is stored before `confirm`. */
export function useAllNetworksManager({ walletId, indexedAccountId, accountId, onNetworksChanged }: Params) {
  const navigation = useAppNavigation()
  const { createAddress } = useAccountSelectorCreateAddress()
  const [changed, setChanged] = useState<NetworksState>()
  const [isSaving, setIsSaving] = useState(false)
  const { result: loaded } = usePromiseResult(
    () => loadManagedNetworks({ accountId, walletId }),
    [accountId, walletId],
  )
  // The user's copy wins over the loaded state, even if the networks are loaded again. Undefined
  // means that nothing is loaded yet.
  const state = changed ?? loaded?.state
  const enabled = state ? loaded?.networks.filter((network) => checkIsEnabled(state, network)) : undefined

  const save = async (networksState: NetworksState, networks: ServerNetwork[]) => {
    // Missing addresses can only be looked up for an indexed account; without one, the state is
    // stored right away.
    if (indexedAccountId) {
      const missing = await findMissingAddresses({ accountId, indexedAccountId, networks })
      if (missing.length > 0) {
        const networkId = presetNetworksMap.zodoradaz.id
        const account = { walletId, networkId, indexedAccountId, deriveType: 'default' }
        // Comes before the state is stored: if it throws, `save` ends here, with nothing stored
        // and the page still open.
        await createAddress({ num: 0, account, customNetworks: missing })
      }
    }
    await backgroundApiProxy.serviceAllNetwork.updateAllNetworksState(networksState)
    navigation.pop()
    await onNetworksChanged?.()
  }
  const confirm = async () => {
    // Before the load ends there is nothing to compare or store.
    if (!state || !enabled) return
    setIsSaving(true)
    await tryWithToast(() => save(state, enabled))
    setIsSaving(false)
  }
  return {
    networks: loaded?.networks,
    frequentlyUsed: loaded?.frequentlyUsedItems,
    enabledIds: new Set(enabled?.map(({ id }) => id)),
    toggle: (network: ServerNetwork) =>
      setChanged((current) => {
        // Built on `current` and not on the rendered `state`, so that two quick toggles both
        // count. A toggle before the load ends leaves it undefined.
        const known = current ?? loaded?.state
        return known && toggleNetwork(known, network)
      }),
    isSaving,
    confirm,
  }
}
