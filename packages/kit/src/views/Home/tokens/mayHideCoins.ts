import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { HomeAccount } from '@kit/hooks/homeAccount/useHomeAccount'
import { findMissingAddresses } from '@kit/views/SelectNetwork/allNetworksManager/findMissingAddresses'
import { loadManagedNetworks } from '@kit/views/SelectNetwork/allNetworksManager/loadManagedNetworks'
import { checkIsEnabled } from '@kit/views/SelectNetwork/allNetworksManager/toggleNetwork'
import { networkHelpers } from '@shared/networks/networkHelpers'

/** On all networks, a phrase from elsewhere may hold coins where the account has no address here yet. */
export async function mayHideCoins({ indexedAccountId, ...account }: HomeAccount): Promise<boolean> {
  // A single key or address has no others.
  if (!networkHelpers.isAllNetwork(account) || !indexedAccountId) return false
  const { serviceAccount, serviceWalletStatus } = backgroundApiProxy
  const wallet = await serviceAccount.getWalletSafe({ walletId: account.walletId })
  const status = await serviceWalletStatus.getWalletStatus({ walletXfp: wallet?.xfp })
  if (status?.isNewPhrase) return false
  const { networks, state } = await loadManagedNetworks(account)
  const shown = networks.filter((network) => checkIsEnabled(state, network))
  return (await findMissingAddresses({ ...account, indexedAccountId, networks: shown })).length > 0
}
