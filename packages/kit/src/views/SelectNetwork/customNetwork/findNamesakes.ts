import { IMPL_EVM } from '@shared/networks/chainImpls'
import { foldLookalikes } from '@shared/tokens/foldLookalikes'
import type { ServerNetwork } from '@shared/types/serverNetwork'

type Named = Pick<ServerNetwork, 'chainId' | 'impl' | 'name' | 'symbol'>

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
  const others = known.filter(
    (network) => network.impl !== IMPL_EVM || Number(network.chainId) !== Number(chainId),
  )
  const find = (field: 'name' | 'symbol', text: string) => {
    const wanted = foldLookalikes(text)
    return wanted ? others.find((network) => foldLookalikes(network[field]) === wanted) : undefined
  }
  return { byName: find('name', networkName), bySymbol: find('symbol', symbol) }
}
