/*
 * Looks among the known networks for one whose name a new network bears without being that
 * network. Names are compared folded, so neither lookalike letters nor words such as "Mainnet"
 * make a difference.
 */
import { IMPL_EVM } from '@shared/networks/chainImpls'
import { foldLookalikes } from '@shared/tokens/foldLookalikes'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import type { CustomNetworkValues } from './CustomNetworkValues'

type Named = Pick<ServerNetwork, 'chainId' | 'impl' | 'isTestnet' | 'name'>

/** Ethereum is also called "Ethereum Mainnet". */
const foldName = (text: string) => foldLookalikes(text).replaceAll(/MAIN(?:NET)?|NETWORK|CHAIN/g, '')

/** Another network that goes by the name of a new one. */
export function findNamesake<Network extends Named>({
  known,
  chainId,
  networkName,
}: Pick<CustomNetworkValues, 'chainId' | 'networkName'> & { known: readonly Network[] }):
  | Network
  | undefined {
  const wanted = foldName(networkName)
  // Blank names and those made up of dropped words, such as "Mainnet", fold to nothing. Without
  // this they would match any known name that does too.
  if (!wanted) return undefined
  const namesakes = known.filter(({ name }) => foldName(name) === wanted)
  // Compared as numbers, so '0x1' and '1' are the same chain. A network of another kind may have
  // the same number, hence the look at `impl`.
  const isSame = ({ impl, chainId: id }: Named) => impl === IMPL_EVM && Number(id) === Number(chainId)
  // If a mainnet with this chain id bears the name, it is the network's own, whoever else has it.
  // A testnet with this chain id doesn't settle that.
  const isItsOwn = namesakes.some((network) => isSame(network) && !network.isTestnet)
  return isItsOwn ? undefined : namesakes.find((network) => !isSame(network))
}
