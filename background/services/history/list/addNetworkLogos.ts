/*
 * Puts the network's logo on each entry of an all-networks list and hands other lists back
 * untouched. Entries are copied, not changed.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'

/** In the list of all networks, each entry shows its own. */
export async function addNetworkLogos({
  backgroundApi: { serviceNetwork },
  networkId,
  txs,
}: {
  backgroundApi: BackgroundApi
  /** Whose list it is. */
  networkId: string
  txs: AccountHistoryTx[]
}): Promise<AccountHistoryTx[]> {
  if (!networkHelpers.isAllNetwork({ networkId })) return txs
  // Each network is asked for once: fifty entries on two networks need two ids.
  const networkIds = [...new Set(txs.map(({ decodedTx }) => decodedTx.networkId))]
  const { networks } = await serviceNetwork.getNetworksByIds({ networkIds })
  // A network that isn't found leaves its entries with an undefined logo.
  const logos = new Map(networks.map(({ id, logoURI }) => [id, logoURI]))
  return txs.map((tx) => ({
    ...tx,
    decodedTx: { ...tx.decodedTx, networkLogoURI: logos.get(tx.decodedTx.networkId) },
  }))
}
