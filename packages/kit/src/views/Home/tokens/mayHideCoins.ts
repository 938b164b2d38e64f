import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { HomeAccount } from '@kit/hooks/homeAccount/useHomeAccount'
import { findMissingAddresses } from '@kit/views/SelectNetwork/allNetworksManager/findMissingAddresses'
import { loadManagedNetworks } from '@kit/views/SelectNetwork/allNetworksManager/loadManagedNetworks'
import { checkIsEnabled, type NetworksState } from '@kit/views/SelectNetwork/allNetworksManager/toggleNetwork'
import { LOCAL_NETWORK_IDS } from '@shared/constants/buildSettings'
import { networkHelpers } from '@shared/networks/networkHelpers'

const untouched: NetworksState = { enabledNetworks: {}, disabledNetworks: {} }

/**
 * Whether all networks leave some out: those that the user turned off, for any wallet, and those where an account has no
 * address here yet, though its phrase from elsewhere may hold coins there.
 */
export async function mayHideCoins({ indexedAccountId, ...account }: HomeAccount): Promise<boolean> {
  if (!networkHelpers.isAllNetwork(account)) return false
  const { serviceAccount, serviceAllNetwork, serviceWalletStatus } = backgroundApiProxy
  const [{ accountsInfo }, { networks, state }] = await Promise.all([
    serviceAllNetwork.getAllNetworkAccounts({ ...account, indexedAccountId }),
    loadManagedNetworks(account),
  ])
  // Most test networks are off from the start.
  const turnedOff = networks.filter(
    (network) => checkIsEnabled(untouched, network) && !checkIsEnabled(state, network),
  )
  const ownNetworkIds = new Set(accountsInfo.map(({ networkId }) => networkId))
  if (turnedOff.some(({ id }) => ownNetworkIds.has(id))) return true
  // A single key or address has no others.
  if (!indexedAccountId) return false
  const shown = networks.filter((network) => checkIsEnabled(state, network))
  const wallet = await serviceAccount.getWalletSafe({ walletId: account.walletId })
  const status = await serviceWalletStatus.getWalletStatus({ walletXfp: wallet?.xfp })
  if (status?.isNewPhrase) {
    // It holds nothing elsewhere. But a local test chain that came after the wallet has coins for it.
    const addressed = new Set(
      accountsInfo.filter(({ dbAccount }) => dbAccount).map(({ networkId }) => networkId),
    )
    return shown.some(({ id }) => LOCAL_NETWORK_IDS.includes(id) && !addressed.has(id))
  }
  return (await findMissingAddresses({ ...account, indexedAccountId, networks: shown })).length > 0
}
