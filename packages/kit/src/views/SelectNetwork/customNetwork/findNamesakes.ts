import { IMPL_EVM } from '@shared/networks/chainImpls'
import { foldLookalikes } from '@shared/tokens/foldLookalikes'
import type { ServerNetwork } from '@shared/types/serverNetwork'

type Named = Pick<ServerNetwork, 'chainId' | 'impl' | 'isTestnet' | 'name' | 'symbol'>

/** Ethereum is also called "Ethereum Mainnet". */
const foldName = (text: string) => foldLookalikes(text).replaceAll(/MAIN(?:NET)?|NETWORK|CHAIN/g, '')

/** Networks that go by the same name or coin as a new one. */
export function findNamesakes<Network extends Named>({
  chainId,
  networkName,
  symbol,
  known,
}: {
  chainId: string
  networkName: string
  symbol: string
  known: readonly Network[]
}): { byName?: Network; bySymbol?: Network } {
  const isSame = ({ impl, chainId: id }: Named) => impl === IMPL_EVM && Number(id) === Number(chainId)
  const others = known.filter((network) => !isSame(network))
  const find = (field: 'name' | 'symbol', text: string) => {
    const fold = field === 'name' ? foldName : foldLookalikes
    const wanted = fold(text)
    const isWanted = (network: Named) => fold(network[field]) === wanted
    // Several networks have the same coin. Who is told that a real one may be worthless gives it away.
    const isItsOwn = known.some((network) => isSame(network) && !network.isTestnet && isWanted(network))
    return wanted && !isItsOwn ? others.find(isWanted) : undefined
  }
  return { byName: find('name', networkName), bySymbol: find('symbol', symbol) }
}
