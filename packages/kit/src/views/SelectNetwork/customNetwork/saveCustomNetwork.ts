import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { buildCustomEvmNetworkId } from '@shared/accounts/accountNetworks'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import type { CustomNetworkValues } from './CustomNetworkValues'

const { serviceCustomRpc, serviceNetwork } = backgroundApiProxy

type SavedCustomNetwork =
  | { result: 'saved'; network: ServerNetwork }
  | { result: 'noNode' }
  /** The node belongs to this one, and not to the network that the user named. */
  | { result: 'otherNetwork'; chainId: number }
  /** The wallet brings this network along. */
  | { result: 'exists' }
  | { result: 'unwanted' }

/** What the user types is only held against the node's own answer: transactions are signed for the chain id. */
export async function saveCustomNetwork(
  values: CustomNetworkValues,
  /** Asked with the chain id that the node told. */
  askIsWanted?: (found: CustomNetworkValues) => Promise<boolean>,
): Promise<SavedCustomNetwork> {
  const rpcUrl = values.rpcUrl.trim()
  const chainId = await serviceCustomRpc.getChainIdOfNode({ rpcUrl }).catch(() => Number.NaN)
  if (!Number.isSafeInteger(chainId) || chainId <= 0) return { result: 'noNode' }
  // Lists of networks also have it as hex.
  const typedChainId = values.chainId.trim()
  if (typedChainId && Number(typedChainId) !== chainId) return { result: 'otherNetwork', chainId }

  const networkId = buildCustomEvmNetworkId({ chainId: String(chainId) })
  const known = await serviceNetwork.getNetworkSafe({ networkId })
  if (known && !known.isCustomNetwork) return { result: 'exists' }
  if (askIsWanted && !(await askIsWanted({ ...values, chainId: String(chainId) })))
    return { result: 'unwanted' }

  await serviceCustomRpc.upsertCustomNetwork({
    chainId,
    rpcUrl,
    networkName: values.networkName.trim(),
    symbol: values.symbol.trim(),
    blockExplorerUrl: values.blockExplorerUrl.trim(),
  })
  return { result: 'saved', network: await serviceNetwork.getNetwork({ networkId }) }
}
