/*
 * Asks the background which networks fit a wallet, loads their vault settings in parallel, and
 * drops the networks whose settings disable copying an address.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'

/** Where the wallet has addresses that can be handed out. */
export async function listAddressNetworkIds({ walletId }: { walletId: string }): Promise<string[]> {
  const { serviceNetwork } = backgroundApiProxy
  const { networkIdsCompatible } = await serviceNetwork.getNetworkIdsCompatibleWithWalletId({ walletId })
  const settings = await Promise.all(
    networkIdsCompatible.map((networkId) => serviceNetwork.getVaultSettings({ networkId })),
  )
  // Promise.all keeps the order, so both lists share their indexes.
  return networkIdsCompatible.filter((_, at) => !settings[at]?.copyAddressDisabled)
}
