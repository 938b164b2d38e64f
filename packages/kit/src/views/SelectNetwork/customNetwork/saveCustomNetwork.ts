import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { findNodeProblem } from '@kit/utils/findNodeProblem'
import { buildCustomEvmNetworkId } from '@shared/accounts/accountNetworks'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import type { CustomNetworkValues } from './CustomNetworkValues'
import { findNamesake } from './findNamesake'
import { listKnownNetworks } from './listKnownNetworks'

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
  const chainId = await serviceCustomRpc.getChainIdOfNode({ rpcUrl }).catch((error: unknown) => {
    if (findNodeProblem(error)) throw error
    return Number.NaN
  })
  if (!Number.isSafeInteger(chainId) || chainId <= 0) return { result: 'noNode' }
  // Lists of networks also have it as hex.
  const typedChainId = values.chainId.trim()
  if (typedChainId && Number(typedChainId) !== chainId) return { result: 'otherNetwork', chainId }

  const networkId = buildCustomEvmNetworkId({ chainId: String(chainId) })
  const known = await serviceNetwork.getNetworkSafe({ networkId })
  if (known && !known.isCustomNetwork) return { result: 'exists' }
  const found = { ...values, chainId: String(chainId) }
  if (askIsWanted && !(await askIsWanted(found))) return { result: 'unwanted' }

  const networkName = values.networkName.trim()
  const namesake = findNamesake({ ...found, known: await listKnownNetworks() })
  await serviceCustomRpc.upsertCustomNetwork({
    chainId,
    rpcUrl,
    // Somebody else may have confirmed the name of a real network, to pay the user with worthless coins later. Where
    // there's little room, the end of a name is left out.
    networkName: namesake ? `${chainId} ${networkName}` : networkName,
    symbol: values.symbol.trim(),
    blockExplorerUrl: values.blockExplorerUrl.trim(),
  })
  return { result: 'saved', network: await serviceNetwork.getNetwork({ networkId }) }
}
