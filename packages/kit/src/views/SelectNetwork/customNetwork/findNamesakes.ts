import { IMPL_EVM } from '@shared/networks/chainImpls'
import type { ServerNetwork } from '@shared/types/serverNetwork'

type Named = Pick<ServerNetwork, 'chainId' | 'impl' | 'name' | 'symbol'>

/** Letters that only look different, spaces and signs make no other name. */
const simplify = (text: string): string =>
  text
    .normalize('NFKC')
    .toLowerCase()
    .replaceAll(/[^\p{L}\p{N}]/gu, '')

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
    const wanted = simplify(text)
    return wanted ? others.find((network) => simplify(network[field]) === wanted) : undefined
  }
  return { byName: find('name', networkName), bySymbol: find('symbol', symbol) }
}
